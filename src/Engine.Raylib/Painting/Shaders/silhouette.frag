// Green is the shape; red is the same, as opaque as its renderer.
uniform sampler2D picture;

in vec2 uv;
in vec4 colour;
out vec4 result;

void main()
{
    float shape = clamp((texture(picture, uv).a - SILHOUETTE_FROM) / (SILHOUETTE_TO - SILHOUETTE_FROM), 0.0, 1.0);
    result = vec4(shape * colour.a, shape, 0.0, 0.0);
}
