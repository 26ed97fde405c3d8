// Most of a picture has no look, and a processor that stands in for a graphics card feels every sum that is spared.
uniform sampler2D picture;

in vec2 uv;
in vec4 colour;
out vec4 result;

void main()
{
    result = texture(picture, uv) * colour;
}
