namespace Nookery.ContentBuilder;

/// <summary>A small, softly furnished room: eight echoes that feed one another and lose their treble on the way.</summary>
static class Reverb
{
    static readonly double[] EchoSeconds = [0.0297, 0.0371, 0.0411, 0.0437, 0.0533, 0.0619, 0.0727, 0.0839];
    static readonly double[] BlurSeconds = [0.0047, 0.0083, 0.0127];

    /// <summary>Adds the room's answer to one or two channels; it dies away within <paramref name="seconds"/>.</summary>
    public static void Add(float[][] channels, int rate, float amount, double seconds)
    {
        var echoes = EchoSeconds.Select(delay => new float[(int)(delay * rate)]).ToArray();
        var losses = EchoSeconds.Select(delay => (float)Math.Pow(0.001, delay / seconds)).ToArray();
        var dulling = (float)(1 - Math.Exp(-Math.Tau * 4500 / rate));
        var dulled = new float[echoes.Length];
        var places = new int[echoes.Length];
        var input = Blurred(channels, rate);

        for (var i = 0; i < input.Length; i++)
        {
            var sum = 0f;
            for (var e = 0; e < echoes.Length; e++)
            {
                dulled[e] += dulling * (echoes[e][places[e]] * losses[e] - dulled[e]);
                sum += dulled[e];
                channels[e % channels.Length][i] += dulled[e] * (e % 4 < 2 ? amount : -amount);
            }

            for (var e = 0; e < echoes.Length; e++)
            {
                echoes[e][places[e]] = input[i] + dulled[(e + 3) % echoes.Length] - sum * 2 / echoes.Length;
                places[e] = places[e] + 1 == echoes[e].Length ? 0 : places[e] + 1;
            }
        }
    }

    /// <summary>What goes into the room: no bass, which would boom, and smeared, so that a tap does not come back as a rattle.</summary>
    static float[] Blurred(float[][] channels, int rate)
    {
        var noBass = new Sieve(Passband.High, 220, rate);
        var input = new float[channels[0].Length];
        for (var i = 0; i < input.Length; i++)
            input[i] = noBass.Pass((channels[0][i] + channels[^1][i]) / 4) + 1e-15f;

        foreach (var delay in BlurSeconds)
        {
            var line = new float[(int)(delay * rate)];
            for (var i = 0; i < input.Length; i++)
            {
                ref var slot = ref line[i % line.Length];
                var fed = input[i] + 0.6f * slot;
                input[i] = slot - 0.6f * fed;
                slot = fed;
            }
        }

        return input;
    }
}
