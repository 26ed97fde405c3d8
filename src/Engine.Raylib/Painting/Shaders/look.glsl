// Look.Apply, for premultiplied colours. The capitals come from the engine.
uniform vec3 look;   // grey, ghost, additive

vec4 withLook(vec4 colour)
{
    float brightness = dot(colour.rgb, GREY_WEIGHTS);
    vec4 greyed = vec4(mix(colour.rgb, vec3(brightness), look.x), colour.a);
    vec4 ghost = vec4(GHOST_OF_BLACK * colour.a + (GHOST_OF_WHITE - GHOST_OF_BLACK) * brightness, colour.a) * GHOST_OPACITY;
    return mix(greyed, ghost, look.y) * vec4(1.0, 1.0, 1.0, 1.0 - look.z);
}
