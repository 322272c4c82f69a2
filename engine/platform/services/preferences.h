/*
 * Offers typed settings by key and keeps them in a map that is saved to a file. Setters alter the
 * map at once, so getters see a new value before it is on disk; the file follows through changed()
 * and save(). The typed getters of the local version share one template, which also settles what
 * happens with missing keys and other types.
 */
#pragma once

#include "engine/core/later.h"

#include <filesystem>
#include <map>
#include <string>
#include <variant>

// Small values that stay on this device: settings, not progress. A value of another type reads as the default.
class Preferences {
public:
    virtual ~Preferences() = default;
    virtual bool has(const std::string& key) const = 0;
    virtual int getInt(const std::string& key, int otherwise) const = 0;
    virtual float getFloat(const std::string& key, float otherwise) const = 0;
    virtual std::string getString(const std::string& key, const std::string& otherwise) const = 0;
    virtual void setInt(const std::string& key, int value) = 0;
    virtual void setFloat(const std::string& key, float value) = 0;
    virtual void setString(const std::string& key, const std::string& value) = 0;
    virtual void remove(const std::string& key) = 0;

    // Booleans are kept as integers: true is stored as 1, and anything but 0 reads as true. A key
    // therefore has one value for getInt and getBool.
    bool getBool(const std::string& key, bool otherwise) const { return getInt(key, otherwise) != 0; }
    void setBool(const std::string& key, bool value) { setInt(key, value); }
};

// A JSON file, written soon after a change.
class LocalPreferences : public Preferences {
public:
    LocalPreferences(Later& later, std::filesystem::path file);
    // Writes at once what still waits for its second, and nothing if there is no change. The
    // planned save holds this object's address, so later must not be pumped after this.
    ~LocalPreferences() override { save(); }
    void save();

    bool has(const std::string& key) const override { return values.contains(key); }
    int getInt(const std::string& key, int otherwise) const override { return get(key, otherwise); }
    float getFloat(const std::string& key, float otherwise) const override { return get(key, otherwise); }
    std::string getString(const std::string& key, const std::string& otherwise) const override {
        return get(key, otherwise);
    }
    void setInt(const std::string& key, int value) override { set(key, value); }
    void setFloat(const std::string& key, float value) override { set(key, value); }
    void setString(const std::string& key, const std::string& value) override { set(key, value); }
    void remove(const std::string& key) override;

private:
    using Value = std::variant<int, float, std::string>;
    // The type must match exactly: a key holding the int 3 gives getFloat its default, not 3.0.
    // Looking up with find adds no entry for a missing key.
    template <class T>
    T get(const std::string& key, const T& otherwise) const {
        auto found = values.find(key);
        auto* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    void set(const std::string& key, Value value);
    // To be called after the map was altered; plans a save unless changes are already waiting for
    // one.
    void changed();

    Later& later;
    std::filesystem::path file;
    std::map<std::string, Value> values;
    bool isChanged = false;
};
