#version 330
// Furniture that stands before a figure: tells how solid its picture is, so that the figure is rubbed out there.
in vec2 uv;
uniform sampler2D picture;
uniform vec4 region;           // of the picture on its page: left, bottom, width, height
out vec4 finalColor;

void main()
{
    vec2 at = region.xy + uv * region.zw;
    float a = texture(picture, vec2(at.x, 1.0 - at.y)).a;
    finalColor = vec4(0.0, 0.0, 0.0, smoothstep(0.55, 0.95, a));      // painted shadows hide nobody
}
