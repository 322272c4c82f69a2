/*
 * Builds a ribbon mesh from a chain of points and paints it as quads. setVertexCount comes first,
 * as it sizes the chain and the mesh; the setters then change points of the chain, and updateMesh
 * turns them into vertices. Painting rebuilds the mesh, so a changed point shows without a further
 * call.
 */
#include "devtools/colliderui/custom_line_renderer.h"

#include "devtools/line_renderer.h"

#include <glm/geometric.hpp>

namespace colliderui {

// Normalizing a zero vector would divide by zero; two equal neighbours in the chain give one.
static Vec3 unit(Vec3 way) { return way == Vec3{} ? way : glm::normalize(way); }

void CustomLineRenderer::setVertexCount(int count) {
    count = std::clamp(count, 0, 32767);
    chain.resize(count);
    ribbon = {};
    ribbon.vertices.resize(2 * count);
    ribbon.normals.resize(2 * count);
    ribbon.colors.resize(2 * count);
    for (int k = 0; k < count; ++k) {
        // Both sides of a point share its part of the way: three points get 0, 0.5 and 1.
        ribbon.uvs.insert(ribbon.uvs.end(), {{partOfWay(k), 0}, {partOfWay(k), 1}});
        if (k + 1 < count)
            ribbon.indices.insert(ribbon.indices.end(), {2 * k, 2 * k + 1, 2 * k + 2, 2 * k + 3, 2 * k + 2, 2 * k + 1});
    }
    // Fills up with zeros for the last point, which begins no segment. These triangles have no
    // area and add nothing to the normals.
    ribbon.indices.resize(6 * count);
    // Colours and widths set for single points are overwritten here; positions of points that
    // remain are kept.
    setColor(startColor, endColor);
    setWidth(startWidth, endWidth);
}

void CustomLineRenderer::setColor(Colour start, Colour end) {
    for (std::size_t i = 0; i < chain.size(); ++i) chain[i].color = mix(start, end, partOfWay(i));
}

void CustomLineRenderer::setWidth(float start, float end) {
    for (std::size_t i = 0; i < chain.size(); ++i) chain[i].width = mix(start, end, partOfWay(i));
}

void CustomLineRenderer::setPosition(int index, Vec3 position) {
    if (has(index)) chain[index].position = position;
}

void CustomLineRenderer::setPointWidth(int index, float width) {
    if (has(index)) chain[index].width = width;
}

void CustomLineRenderer::setPointColor(int index, Colour color) {
    if (has(index)) chain[index].color = color;
}

void CustomLineRenderer::updateMesh() {
    if (chain.size() < 2) return;
    auto& vertices = ribbon.vertices;
    Vec3 previous{};
    for (std::size_t k = 0; k < chain.size(); ++k) {
        std::size_t from = k + 1 < chain.size() ? k : 0;  // the last point is the first one again
        // Square to the segment in the plane: a way of (1, 0, 0) gives (0, 1, 0), so vertex 2k
        // lies below and 2k + 1 above.
        Vec3 normal = unit(glm::cross(chain[from + 1].position - chain[from].position, Vec3{0, 0, -1}));
        // The sum of the normals before and after the point halves the corner's angle. If the
        // chain turns straight back they cancel out, and the ribbon has no width there.
        Vec3 halfOffset = unit(std::exchange(previous, normal) + normal) * chain[k].width / 2.f;
        vertices[2 * k] = chain[k].position - halfOffset;
        vertices[2 * k + 1] = chain[k].position + halfOffset;
        ribbon.colors[2 * k] = ribbon.colors[2 * k + 1] = chain[k].color;
    }
    // Only the last point knows both sides of the first corner.
    std::copy(vertices.end() - 2, vertices.end(), vertices.begin());
    recalculateNormalsAndBounds();
}

void CustomLineRenderer::recalculateNormalsAndBounds() {
    auto& [vertices, normals, colors, uvs, indices, bounds] = ribbon;
    bounds = {vertices[0], vertices[0]};
    for (Vec3 vertex : vertices) bounds = {glm::min(bounds.min, vertex), glm::max(bounds.max, vertex)};
    std::ranges::fill(normals, Vec3{});
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        int a = indices[i], b = indices[i + 1], c = indices[i + 2];
        // The cross product grows with the triangle's area, so larger triangles weigh more in a
        // shared corner's normal.
        for (int corner : {a, b, c})
            normals[corner] += glm::cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
    }
    for (Vec3& normal : normals) normal = unit(normal);
}

// The engine paints each segment in one colour: that of its first point.
void CustomLineRenderer::paint(Frame& frame) {
    updateMesh();
    auto cornerAt = [&](std::size_t i) {
        Vec3 world = transformPoint(object(), ribbon.vertices[i]);
        return Vec2{world.x, world.y};
    };
    // The last two corners are swapped to go round the quad; in index order its sides would cross.
    for (std::size_t i = 0; i + 3 < ribbon.vertices.size(); i += 2)
        paintQuad(frame, {cornerAt(i), cornerAt(i + 1), cornerAt(i + 3), cornerAt(i + 2)}, ribbon.colors[i] * colour);
}

void CustomLineRenderer::describe(Type<CustomLineRenderer>& type) {
    using This = CustomLineRenderer;
    type.base<Drawn>()
        .field("startWidth", &This::startWidth)
        .field("endWidth", &This::endWidth)
        .field("startColor", &This::startColor)
        .field("endColor", &This::endColor);
}

}  // namespace colliderui
