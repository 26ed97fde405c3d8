// A margin of the window: the picture's edge carried on, dimmed, with the soft shadow of the picture lying on it.
uniform sampler2D edges;
uniform int atSides;
uniform float side;    // -1 left or below, 1 right or above
uniform float depth;   // of the margin, in widths of the picture

in vec2 place;
out vec4 result;

void main()
{
    vec2 p = atSides == 1 ? place : place.yx;
    float away = (side < 0.0 ? 1.0 - p.x : p.x) * depth;

    // Half a texel from the middle, where the other edge begins.
    float reach = mix(0.5 / float(textureSize(edges, 0).x), 0.5, 1.0 - exp(-away * 1.8));
    vec3 colour = texture(edges, vec2(0.5 + side * reach, p.y)).rgb;

    // Dimming by a warm tone keeps light walls from turning grey.
    float dim = 0.3 + 0.36 * (1.0 - exp(-away * 1.2)) + 0.26 * exp(-away * 32.0);
    colour *= mix(vec3(1.0), vec3(0.5, 0.36, 0.33), dim);

    // A little grain hides the steps of so slow a gradient.
    float grain = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698))) - 0.5;
    result = vec4(colour + grain / 255.0, 1.0);
}
