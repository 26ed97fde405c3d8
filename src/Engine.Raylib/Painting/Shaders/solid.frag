// Sun.Shade, with the shadow map.
#include look.glsl
uniform sampler2DShadow shadowMap;
uniform float sunScale;   // shares of the shadow map for each unit of the world; 0 is no shadows
uniform vec4 tint;

in vec3 normal;
in vec4 colour;
in vec3 inSun;
out vec4 result;

const int SIDE = 2 * SHADOW_TAPS + 1;

float litAt(int x, int y)
{
    return textureLod(shadowMap, inSun + vec3(vec2(x, y) * SHADOW_SPACING, -SHADOW_BIAS) * sunScale, 0.0);
}

float lit(float facing)
{
    // Where the corners and the middle agree, so will the rest. Only the edges of shadows pay for all their samples.
    const int T = SHADOW_TAPS;
    float rough = (litAt(0, 0) + litAt(-T, -T) + litAt(T, -T) + litAt(-T, T) + litAt(T, T)) / 5.0;
    int count = facing > 0.0 && rough > 0.001 && rough < 0.999 ? SIDE * SIDE : 0;

    float sum = 0.0;
    for (int i = 0; i < count; i++)
        sum += litAt(i % SIDE - T, i / SIDE - T);

    return count == 0 ? rough : sum / float(SIDE * SIDE);
}

void main()
{
    vec3 n = normalize(normal);
    float facing = max(dot(n, SUN_DIRECTION), 0.0);
    float sun = sunScale > 0.0 ? lit(facing) : 1.0;
    vec3 light = mix(AMBIENT_BELOW, AMBIENT_ABOVE, n.y * 0.5 + 0.5) + SUN_LIGHT * facing * sun;

    vec4 surface = colour * tint;
    result = withLook(vec4(min(surface.rgb * light, vec3(surface.a)), surface.a));
}
