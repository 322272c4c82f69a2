/*
 * Picks the known name that takes the fewest edits to reach from the wrong one; of equals, the
 * first in the list wins.
 */
#include "engine/core/suggest.h"

#include <algorithm>
#include <cctype>
#include <numeric>

// Letters to change, add or drop to get from one to the other, capitals aside.
static std::size_t distance(std::string_view a, std::string_view b) {
    // One row of the edit table is enough: row[j] still holds the line above until it is
    // overwritten, and corner keeps the value diagonally before it.
    std::vector<std::size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 1; i <= a.size(); ++i) {
        std::size_t corner = row[0];
        row[0] = i;
        for (std::size_t j = 1; j <= b.size(); ++j) {
            bool same = std::tolower(static_cast<unsigned char>(a[i - 1])) ==
                        std::tolower(static_cast<unsigned char>(b[j - 1]));
            std::size_t change = corner + !same;
            corner = row[j];
            row[j] = std::min({change, row[j] + 1, row[j - 1] + 1});
        }
    }
    return row.back();
}

std::string didYouMean(std::string_view wrong, const std::vector<std::string_view>& known) {
    std::string_view best;
    // Six letters start at 4, so at most 3 edits count as close.
    std::size_t least = wrong.size() / 3 + 2;
    for (auto name : known)
        if (auto d = distance(wrong, name); d < least) {
            least = d;
            best = name;
        }
    return best.empty() ? "" : "; did you mean \"" + std::string(best) + "\"?";
}
