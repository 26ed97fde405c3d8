// The grown silhouette less the shape. The ring reaches under the shape's soft edge, so that no seam shows between them.
uniform sampler2D silhouette;
uniform vec4 colour;
uniform vec2 reach;

in vec2 place;
out vec4 result;

const int TAPS = 27;

void main()
{
    vec2 here = textureLod(silhouette, place, 0.0).rg;
    float outside = 1.0 - pow(here.g, 4.0);
    float grown = here.r;

    // Every third sample is only half as far out, so that thin shapes leave no holes.
    int count = outside > 0.0 ? TAPS : 0;
    for (int i = 0; i < count; i++)
    {
        float angle = 6.2831853 * float(i) / float(TAPS);
        vec2 offset = vec2(cos(angle), sin(angle)) * (i % 3 == 0 ? 0.5 : 1.0);
        grown = max(grown, textureLod(silhouette, place + offset * reach, 0.0).r);
    }

    result = colour * grown * outside;
}
