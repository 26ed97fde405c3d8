// The grown silhouette less the shape. The ring reaches under the shape's soft edge, so that no seam shows between them.
uniform sampler2D silhouette;
uniform vec4 colour;

out vec4 result;

void main()
{
    vec2 mask = texelFetch(silhouette, ivec2(gl_FragCoord.xy), 0).rg;
    result = colour * mask.r * (1.0 - pow(mask.g, 4.0));
}
