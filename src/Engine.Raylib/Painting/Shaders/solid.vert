layout(location = 0) in vec3 position;
layout(location = 1) in vec3 cornerNormal;
layout(location = 2) in vec4 cornerColour;

uniform mat4 toWorld;
uniform mat4 normalToWorld;
uniform mat4 toPicture;
uniform mat4 toSun;
uniform float grow;

out vec3 normal;
out vec4 colour;
out vec3 inSun;

// A see-through mesh is drawn twice, by two programs, and must land on its own depth.
invariant gl_Position;

void main()
{
    normal = mat3(normalToWorld) * cornerNormal;
    normal /= max(length(normal), 1e-20);
    colour = cornerColour;

    vec3 world = (toWorld * vec4(position, 1.0)).xyz;
    inSun = (toSun * vec4(world + normal * SHADOW_LIFT, 1.0)).xyz;
    gl_Position = toPicture * vec4(world + normal * grow, 1.0);
}
