namespace Nookery.Engine;

/// <summary>Throws small sprites in a burst or a steady stream, in a room or on a canvas; all lengths are units.</summary>
public sealed partial class ParticleEmitter : Renderer
{
    /// <summary>Each particle takes one of these by chance.</summary>
    public List<Sprite> sprites = [];
    public List<Color> colors = [];

    public bool playsWhenShown = true;
    public bool loop;
    public bool realTime;

    /// <summary>A loop begins as if it had been running for a while.</summary>
    public bool startsFull;

    /// <summary>Particles move along with the object instead of staying where they were born.</summary>
    public bool follows;

    public float delay;

    /// <summary>How long one round of emitting lasts.</summary>
    public float seconds = 1;

    /// <summary>Particles at the start of each round, in each second of it, and for each unit that the object travels.</summary>
    public int burst;
    public float rate;
    public float perUnit;
    public int limit = 500;

    /// <summary>Particles are born anywhere within this circle, widened by a box of the size <see cref="area"/>.</summary>
    public float radius;
    public Vector2 area;

    /// <summary>The middle of the fan in degrees, 90 being up. A full fan flies outwards from the middle.</summary>
    public float direction = 90;
    public float spread = 360;

    public Between life = 1;
    public Between speed = 0;
    public float gravity;
    public float drag;

    /// <summary>How far particles drift to either side, as leaves do.</summary>
    public float sway;

    /// <summary>The longer side of the sprite, which <see cref="stretch"/> multiplies for each axis.</summary>
    public Between size = 0.3f;
    public Vector2 stretch = Vector2.One;
    public Between angle = 0;
    public Between spin = 0;

    /// <summary>Somersaults a second, as paper makes them.</summary>
    public Between tumble = 0;

    /// <summary>The top of the sprite points the way it flies.</summary>
    public bool facesMotion;

    /// <summary>Factors over a life that runs from 0 to 1.</summary>
    public Keyframes? sizeOverLife;
    public Keyframes? opacityOverLife;
    public Keyframes? colorOverLife;

    /// <summary>Each particle draws a tail along the way of its last so many seconds.</summary>
    public float trailSeconds;

    static readonly Roster<ParticleEmitter> Emitters = new();

    Particle[] particles = [];
    float clock;
    float owed;
    bool isBurstDue;
    bool isNew;
    Vector3 lastPosition;

    /// <summary>How many particles of this emitter are alive.</summary>
    public int Count { get; private set; }

    public bool IsEmitting { get; private set; }

    /// <summary>This emitter or one below it still emits or has particles in the air.</summary>
    public bool IsPlaying => IsBusy(Object);

    protected override void OnEnabled()
    {
        Emitters.Add(this);

        if (playsWhenShown)
            Begin();
    }

    protected override void OnDisabled()
    {
        Emitters.Remove(this);
        IsEmitting = false;
        Count = 0;
    }

    /// <summary>Starts this emitter and those below it; a burst goes off again, a running loop just goes on.</summary>
    public void Play() => ForBranch(Object, static emitter => emitter.Begin());

    /// <summary>Ends the emitting here and below; particles in the air live out their time.</summary>
    public void Stop() => ForBranch(Object, static emitter => emitter.IsEmitting = false);

    /// <summary>Stops, and takes all particles away at once.</summary>
    public void Clear() => ForBranch(Object, static emitter => (emitter.IsEmitting, emitter.Count) = (false, 0));

    public void Restart()
    {
        Clear();
        Play();
    }

    internal static void Step()
    {
        foreach (var emitter in Emitters)
        {
            if (!emitter.Object.IsHeldInScene)
                emitter.Advance(emitter.realTime ? Time.RealDelta : Time.Delta);
        }
    }

    // Nothing is born before the next step, so that whoever starts an effect may still place and size it.
    void Begin()
    {
        if (IsEmitting && loop)
            return;

        IsEmitting = isBurstDue = isNew = true;
        clock = -delay;
        owed = 0;
    }

    void Advance(float delta)
    {
        if (isNew)
        {
            const float Stride = 1 / 20f;

            isNew = false;
            lastPosition = Object.Position;

            for (var ahead = 0f; loop && startsFull && ahead < life.Max; ahead += Stride)
                Advance(Stride);
        }

        for (var i = 0; i < Count; i++)
            Fly(ref particles[i], delta);

        RemoveDead();

        if (IsEmitting)
            Emit(delta);
    }

    void Emit(float delta)
    {
        var (from, to) = (lastPosition, Object.Position);
        lastPosition = to;
        clock += delta;

        if (clock < 0)
            return;

        var active = Math.Min(delta, clock) - (loop ? 0 : Math.Max(0, clock - seconds));
        owed += rate * active + perUnit * Vector3.Distance(from, to);

        // Spread over the frame's way and time, or a stream would come in clumps.
        var due = Math.Min((int)owed, limit);
        owed %= 1;

        for (var i = 1; i <= due; i++)
            Bear(Vector3.Lerp(from, to, (float)i / due), age: active * (due - i) / due);

        if (loop && clock >= seconds)
            (clock, isBurstDue) = (seconds > 0 ? clock % seconds : 0, true);

        for (var i = 0; isBurstDue && i < burst; i++)
            Bear(to, age: 0);

        isBurstDue = false;
        IsEmitting = loop || clock < seconds && (rate > 0 || perUnit > 0);
    }

    void Bear(Vector3 origin, float age)
    {
        if (Count >= limit)
            return;

        if (Count == particles.Length)
            Array.Resize(ref particles, Math.Min(limit, Math.Max(2 * Count, 8 + 2 * burst + (int)(1.5f * rate * life.Max))));

        var turn = float.DegreesToRadians(Object.Angles.Z);
        var heading = turn + float.DegreesToRadians(direction + spread * Dice.Range(-0.5f, 0.5f));
        var side = spread >= 360 ? heading : Dice.Range(0f, MathF.Tau);
        var inBox = area * new Vector2(Dice.Range(-0.5f, 0.5f), Dice.Range(-0.5f, 0.5f));

        ref var particle = ref particles[Count++];
        particle = new Particle
        {
            Origin = origin,
            Offset = Towards(side) * radius * MathF.Sqrt(Dice.Value) + Vector2.Transform(inBox, Matrix3x2.CreateRotation(turn)),
            Velocity = Towards(heading) * speed.Pick(),
            Size = stretch * size.Pick(),
            Life = life.Pick(),
            Angle = float.DegreesToRadians(angle.Pick()),
            Spin = float.DegreesToRadians(spin.Pick()),
            Tumble = MathF.Tau * tumble.Pick(),
            Phase = Dice.Range(0f, MathF.Tau),
            Color = colors.Count > 0 ? Dice.Pick(colors) : Color.White,
            Sprite = sprites.Count > 0 ? Dice.Pick(sprites) : null,
        };

        ((Span<Vector2>)particle.Past).Fill(particle.Offset);
        Fly(ref particle, age);
    }

    void Fly(ref Particle particle, float delta)
    {
        const float SwayPace = 2.6f;

        var before = particle.Velocity;
        particle.Velocity = (before - Vector2.UnitY * (gravity * delta)) * MathF.Exp(-drag * delta);
        particle.Offset += (before + particle.Velocity) * (delta / 2);
        particle.Offset.X += sway * SwayPace * MathF.Cos(particle.Phase + SwayPace * particle.Age) * delta;
        particle.Angle += particle.Spin * delta;
        particle.Age += delta;
        particle.SincePast += delta;

        if (trailSeconds > 0 && particle.SincePast >= trailSeconds / Particle.TrailPoints)
        {
            Span<Vector2> past = particle.Past;
            past[..^1].CopyTo(past[1..]);
            past[0] = particle.Offset;
            particle.SincePast = 0;
        }
    }

    // The order is kept: particles that overlap must not change places.
    void RemoveDead()
    {
        var kept = 0;
        for (var i = 0; i < Count; i++)
        {
            if (particles[i].Age < particles[i].Life)
                particles[kept++] = particles[i];
        }

        Count = kept;
    }

    static Vector2 Towards(float radians) => new(MathF.Cos(radians), MathF.Sin(radians));

    static void ForBranch(SceneObject obj, Action<ParticleEmitter> action)
    {
        for (var i = 0; i < obj.Components.Count; i++)
        {
            if (obj.Components[i] is ParticleEmitter emitter)
                action(emitter);
        }

        for (var i = 0; i < obj.Children.Count; i++)
            ForBranch(obj.Children[i], action);
    }

    static bool IsBusy(SceneObject obj)
    {
        var isBusy = false;

        for (var i = 0; i < obj.Components.Count && !isBusy; i++)
            isBusy = obj.Components[i] is ParticleEmitter { IsRunning: true } and ({ IsEmitting: true } or { Count: > 0 });

        for (var i = 0; i < obj.Children.Count && !isBusy; i++)
            isBusy = IsBusy(obj.Children[i]);

        return isBusy;
    }
}
