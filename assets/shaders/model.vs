#version 330
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColor;
uniform mat4 camera;
uniform mat4 place;
out vec3 point;
out vec3 normal;
out vec2 uv;
out float open;                // baked ambient light: 1 = open, 0 = deep in a gap

void main()
{
    point = vec3(place * vec4(vertexPosition, 1.0));
    normal = mat3(place) * vertexNormal;
    uv = vertexUv;
    open = vertexColor.r;
    gl_Position = camera * vec4(point, 1.0);
}
