#pragma once

#include "devtools/colliderui/space.h"
#include "engine/draw/drawn.h"

namespace colliderui {

struct CustomLineVertex {
    Vec3 position{};
    Colour color;
    float width = 1;
};

// Entries 2k and 2k + 1 are the two sides of the ribbon at point k.
struct Mesh {
    std::vector<Vec3> vertices, normals;
    std::vector<Colour> colors;
    std::vector<Vec2> uvs;
    std::vector<int> indices;  // three for a triangle
    Bounds bounds{};
};

// A flat ribbon along a closed chain of points: the last point must repeat the first.
class CustomLineRenderer : public Drawn {
public:
    float startWidth = 1, endWidth = 1;
    Colour startColor, endColor;

    void setVertexCount(int count);  // at most 32767
    void setColor(Colour start, Colour end);
    void setWidth(float start, float end);
    // An index outside the chain is ignored.
    void setPosition(int index, Vec3 position);
    void setPointWidth(int index, float width);
    void setPointColor(int index, Colour color);

    void updateMesh();
    const std::vector<CustomLineVertex>& points() const { return chain; }
    const Mesh& mesh() const { return ribbon; }

    void started() override { updateMesh(); }
    static void describe(Type<CustomLineRenderer>& type);

protected:
    void paint(Frame& frame) override;

private:
    bool has(int index) const { return index >= 0 && index < std::ssize(chain); }
    float partOfWay(std::size_t index) const { return chain.size() < 2 ? 0 : float(index) / (chain.size() - 1); }
    void recalculateNormalsAndBounds();

    std::vector<CustomLineVertex> chain;
    Mesh ribbon;
};

}  // namespace colliderui
