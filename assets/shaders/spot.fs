#version 330
// The soft violet spot under a figure, on a square.
in vec2 uv;
out vec4 finalColor;

void main()
{
    float a = 0.42 * (1.0 - smoothstep(0.35, 1.0, length(uv * 2.0 - 1.0)));
    finalColor = vec4(0.165, 0.102, 0.290, 1.0) * a;
}
