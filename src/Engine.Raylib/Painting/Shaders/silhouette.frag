// Red is the grown shape, as opaque as its renderer; green is the shape itself.
uniform sampler2D picture;

in vec2 uv;
in vec4 colour;
flat in vec4 channel;
out vec4 result;

void main()
{
    float shape = clamp((texture(picture, uv).a - SILHOUETTE_FROM) / (SILHOUETTE_TO - SILHOUETTE_FROM), 0.0, 1.0);
    result = channel * vec4(shape * colour.a, shape, 0.0, 0.0);
}
