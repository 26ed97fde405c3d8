layout(location = 0) in vec3 position;
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec4 cornerColour;

uniform mat4 toPicture;

out vec2 uv;
out vec4 colour;

#ifdef SILHOUETTE
uniform vec2 reach;
flat out vec4 channel;
#endif

void main()
{
    uv = cornerUv;
    colour = cornerColour;
    gl_Position = toPicture * vec4(position, 1.0);

#ifdef SILHOUETTE
    // The first copy stays in place. The others stand round it, every fourth half as far out, so thin shapes leave no holes.
    float angle = 6.2831853 * float(gl_InstanceID) / float(OUTLINE_COPIES - 1);
    float far = gl_InstanceID == 0 ? 0.0 : gl_InstanceID % 4 == 0 ? 0.5 : 1.0;
    gl_Position.xy += vec2(cos(angle), sin(angle)) * far * reach;
    channel = vec4(1.0, gl_InstanceID == 0 ? 1.0 : 0.0, 0.0, 0.0);
#endif
}
