// Boils two opposite edges of the picture down to a small map of the margins. From the middle of the map outwards
// is from the picture outwards, where the edge's colours run together more and more.
uniform sampler2D picture;
uniform int atSides;
uniform float share;

in vec2 place;
out vec4 result;

const int TAPS = 64;

void main()
{
    float edge = place.x < 0.5 ? 0.003 : 0.997;
    float away = abs(place.x * 2.0 - 1.0);
    float spread = mix(0.014, 0.09, away);

    vec4 sum = vec4(0.0);
    for (int i = -TAPS; i <= TAPS; i++)
    {
        float offset = 2.6 * float(i) / float(TAPS);
        float along = place.y + offset * spread;
        vec2 at = atSides == 1 ? vec2(edge, 1.0 - along) : vec2(along, 1.0 - edge);
        sum += vec4(textureLod(picture, at, 0.0).rgb, 1.0) * exp(-0.5 * offset * offset);
    }

    result = sum / sum.a * share;
}
