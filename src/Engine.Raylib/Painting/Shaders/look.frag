#include look.glsl
uniform sampler2D picture;

in vec2 uv;
in vec4 colour;
out vec4 result;

void main()
{
    result = withLook(texture(picture, uv) * colour);
}
