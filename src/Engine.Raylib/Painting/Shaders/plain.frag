// One colour: an outline's, or none where only the depth counts.
uniform vec4 tint;

out vec4 result;

void main()
{
    result = tint;
}
