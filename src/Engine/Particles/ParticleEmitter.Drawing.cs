/*
 * Draws the live particles as flat quads that face the camera, with tapering tails behind them if
 * trailSeconds is set. Draw builds one scale and rotation for the whole emitter, and InWorld uses
 * it to turn each particle's flat offset into a world position. Size and colour are worked out
 * afresh from the particle's age, so drawing changes no particle.
 */
namespace Nookery.Engine;

public sealed partial class ParticleEmitter
{
    public override void Draw(DrawList list)
    {
        if (Count == 0)
            return;

        var unit = Ribbon.UnitAt(Object);
        var plane = Matrix4x4.CreateScale(unit) * Matrix4x4.CreateFromQuaternion(list.Camera.Object.Rotation);

        // All tails first: they have no texture, and taking turns with the heads would cost a batch for each.
        for (var i = 0; i < Count && trailSeconds > 0; i++)
            DrawTail(list, particles[i], plane, unit);

        for (var i = 0; i < Count; i++)
            DrawHead(list, particles[i], plane);
    }

    void DrawHead(DrawList list, in Particle particle, in Matrix4x4 plane)
    {
        var sprite = particle.Sprite;
        // The longer side counts as 1: a 200 by 100 sprite of size 0.3 is drawn 0.3 by 0.15.
        var extent = SizeOf(particle) * (sprite is null ? Vector2.One : sprite.Size / Math.Max(sprite.Size.X, sprite.Size.Y));
        // The cosine squeezes the height to nothing and then below zero, which turns the sprite
        // over about its pivot.
        if (particle.Tumble != 0)
            extent.Y *= MathF.Cos(particle.Phase + particle.Tumble * particle.Age);

        // The angle from straight up to the velocity: flying right, (1, 0), gives -90 degrees.
        var heading = facesMotion ? MathF.Atan2(-particle.Velocity.X, particle.Velocity.Y) : 0;
        var toWorld = Matrix4x4.CreateRotationZ(particle.Angle + heading) * plane;
        toWorld.Translation = InWorld(particle, particle.Offset, plane);

        var area = new Rect(-extent * (sprite?.Pivot ?? new(0.5f)), extent);
        list.Quad(sprite?.Texture, area, sprite?.Uv ?? default, toWorld, ColorOf(particle), material.Look);
    }

    void DrawTail(DrawList list, in Particle particle, in Matrix4x4 plane, float unit)
    {
        Span<Ribbon.Knot> knots = stackalloc Ribbon.Knot[Particle.TrailPoints + 1];
        // Knots are given in world lengths and their width does not pass through the plane's
        // scale, hence the unit here.
        var width = SizeOf(particle).X * unit * 0.8f;

        for (var i = 0; i < knots.Length; i++)
        {
            // Falls from 1 at the particle to 0 at the seventh knot, so the tail ends in a point.
            var strength = 1 - (float)i / Particle.TrailPoints;
            // Past is filled with the birth offset, so a young particle's spare knots lie together
            // where it was born.
            var offset = i == 0 ? particle.Offset : particle.Past[i - 1];
            knots[i] = new(InWorld(particle, offset, plane), width * strength, Color.White.WithAlpha(strength));
        }

        Ribbon.Draw(list, knots, null, ColorOf(particle), material.Look);
    }

    Vector3 InWorld(in Particle particle, Vector2 offset, in Matrix4x4 plane) =>
        (follows ? Object.Position : particle.Origin) + Vector3.TransformNormal(offset.WithZ(0), plane);

    Vector2 SizeOf(in Particle particle) => particle.Size * (sizeOverLife?.At(particle.Age / particle.Life).AsVector2() ?? Vector2.One);

    Color ColorOf(in Particle particle)
    {
        var share = particle.Age / particle.Life;
        // A missing curve counts as 1; opacity multiplies the alpha that the three colours leave.
        var tint = color * particle.Color * Color.FromVector4(colorOverLife?.At(share) ?? Vector4.One);
        return tint.WithAlpha(tint.A * (opacityOverLife?.At(share).X ?? 1));
    }
}
