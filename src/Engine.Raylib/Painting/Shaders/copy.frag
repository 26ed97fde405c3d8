// The painted picture, whose first row is its top, the right way up in the window.
uniform sampler2D picture;

in vec2 place;
out vec4 result;

void main()
{
    result = vec4(texture(picture, vec2(place.x, 1.0 - place.y)).rgb, 1.0);
}
