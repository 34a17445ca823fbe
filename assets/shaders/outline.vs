#version 330
// The mesh blown up a little; only its back faces are drawn, in the material's ink.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
uniform mat4 camera;
uniform mat4 place;
uniform float outline;         // metres

void main()
{
    gl_Position = camera * (place * vec4(vertexPosition + vertexNormal * outline, 1.0));
}
