namespace Nookery.Engine;

/// <summary>The verbs that move, scale and turn an object, given itself or any of its components; the object is their target.</summary>
public static class TransformTweens
{
    static readonly Aspect<Vector3> World = new(obj => obj.Position, (obj, value) => obj.Position = value);
    static readonly Aspect<Vector3> Local = new(obj => obj.LocalPosition, (obj, value) => obj.LocalPosition = value);
    static readonly Aspect<Vector3> Scale = new(obj => obj.LocalScale, (obj, value) => obj.LocalScale = value);
    static readonly Aspect<Quaternion> WorldTurn = new(obj => obj.Rotation, (obj, value) => obj.Rotation = value);
    static readonly Aspect<Quaternion> LocalTurn = new(obj => obj.LocalRotation, (obj, value) => obj.LocalRotation = value);
    static readonly Aspect<Vector3> Anchored = new(obj => obj.Rect!.position.WithZ(0), (obj, value) => obj.Rect!.position = value.XY());
    static readonly Aspect<Vector3> Size = new(obj => obj.Rect!.size.WithZ(0), (obj, value) => obj.Rect!.size = value.XY());

    extension(SceneThing thing)
    {
        public Tween MoveTo(Vector3 position, float seconds) => Glide(thing, World, position, seconds);

        public Tween MoveYTo(float y, float seconds) => OnAxis(thing, 1, World, y, seconds);

        public Tween MoveLocalTo(Vector3 position, float seconds) => Glide(thing, Local, position, seconds);

        public Tween ScaleTo(Vector3 scale, float seconds) => Glide(thing, Scale, scale, seconds);

        public Tween ScaleTo(float scale, float seconds) => thing.ScaleTo(new Vector3(scale), seconds);

        /// <summary>Turns by the shortest way.</summary>
        public Tween RotateTo(Quaternion rotation, float seconds) =>
            Drive(thing, WorldTurn, seconds, (from, _, t) => Between(from, rotation, t));

        public Tween RotateTo(Vector3 degrees, float seconds) => thing.RotateTo(Maths.Euler(degrees), seconds);

        public Tween RotateTo(float degrees, float seconds) => thing.RotateTo(Vector3.UnitZ * degrees, seconds);

        public Tween RotateLocalTo(Quaternion rotation, float seconds) =>
            Drive(thing, LocalTurn, seconds, (from, _, t) => Between(from, rotation, t));

        public Tween RotateLocalTo(Vector3 degrees, float seconds) => thing.RotateLocalTo(Maths.Euler(degrees), seconds);

        public Tween RotateLocalTo(float degrees, float seconds) => thing.RotateLocalTo(Vector3.UnitZ * degrees, seconds);

        /// <summary>Turns about the object's own axes by all of these degrees, so 360 is a full turn.</summary>
        public Tween TurnBy(Vector3 degrees, float seconds) =>
            Drive(thing, LocalTurn, seconds, (from, _, t) => from * Maths.Euler(degrees * t));

        public Tween TurnBy(float degrees, float seconds) => thing.TurnBy(Vector3.UnitZ * degrees, seconds);

        /// <summary>Hops to a point in arcs that rise <paramref name="height"/> above the straight way.</summary>
        public Tween JumpTo(Vector3 position, float height, float seconds, int jumps = 1) =>
            Jump(thing, World, position, height, seconds, jumps);

        /// <summary>Springs out and settles: vibrato is the swings a second, elasticity how far they go to the other side.</summary>
        public Tween PunchScale(Vector3 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
            Wobbling(thing, Scale, seconds, Wobble.Punch(strength, seconds, vibrato, elasticity));

        public Tween PunchScale(float strength, float seconds, int vibrato = 10, float elasticity = 1) =>
            thing.PunchScale(new Vector3(strength), seconds, vibrato, elasticity);

        /// <summary>Trembles about its place, <paramref name="vibrato"/> times a second, and ends where it began.</summary>
        public Tween ShakePosition(Vector3 strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true) =>
            Wobbling(thing, Local, seconds, Wobble.Shake(strength, seconds, vibrato, randomness, fades));

        public Tween ShakePosition(float strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true) =>
            thing.ShakePosition(new Vector3(strength, strength, 0), seconds, vibrato, randomness, fades);

        /// <summary>Travels from where it stands through the points, straight or on a Catmull-Rom curve.</summary>
        public Tween FollowPath(IEnumerable<Vector3> points, float seconds, bool curved = false, bool local = false) =>
            new PathTween(ObjectOf(thing), points, seconds, null, curved, local) { Starter = thing };

        public Tween FollowPathAtSpeed(IEnumerable<Vector3> points, float speed, bool curved = false, bool local = false) =>
            new PathTween(ObjectOf(thing), points, 0, speed, curved, local) { Starter = thing };

        /// <summary>Moves a canvas part to an anchored position.</summary>
        public Tween SlideTo(Vector2 position, float seconds) => Glide(thing, Anchored, position.WithZ(0), seconds);

        public Tween SlideXTo(float x, float seconds) => OnAxis(thing, 0, Anchored, x, seconds);

        public Tween SlideYTo(float y, float seconds) => OnAxis(thing, 1, Anchored, y, seconds);

        /// <summary>Changes the <see cref="CanvasRect.size"/> of a canvas part.</summary>
        public Tween ResizeTo(Vector2 size, float seconds) => Glide(thing, Size, size.WithZ(0), seconds);

        /// <summary>Kills the tweens that have this as their id or target, and those that were started through it.</summary>
        public void KillTweens(bool complete = false) => Tween.KillStartedBy(thing, complete);
    }

    static SceneObject ObjectOf(SceneThing thing) => thing as SceneObject ?? ((Component)thing).Object;

    /// <param name="valueAt">The new value from the start value, the present one and the progress.</param>
    static Tween Drive<T>(SceneThing thing, Aspect<T> aspect, float seconds, Func<T, T, float, T> valueAt)
    {
        var obj = ObjectOf(thing);
        return new ValueTween<T>(obj, seconds, () => aspect.Read(obj), (from, t) => aspect.Write(obj, valueAt(from, aspect.Read(obj), t)))
        {
            Starter = thing,
        };
    }

    static Tween Glide(SceneThing thing, Aspect<Vector3> aspect, Vector3 to, float seconds) =>
        Drive(thing, aspect, seconds, (from, _, t) => from * (1 - t) + to * t);

    // The other axes are read at every step, so that a second tween can move them meanwhile.
    static Tween OnAxis(SceneThing thing, int axis, Aspect<Vector3> aspect, float to, float seconds) =>
        Drive(thing, aspect, seconds, (from, now, t) => now.WithElement(axis, from[axis] * (1 - t) + to * t));

    static Tween Jump(SceneThing thing, Aspect<Vector3> aspect, Vector3 to, float height, float seconds, int jumps) =>
        Drive(thing, aspect, seconds, (from, _, t) =>
        {
            var arc = t * Math.Max(1, jumps) % 1;
            return from * (1 - t) + to * t + Vector3.UnitY * (4 * height * arc * (1 - arc));
        }).Eased(Ease.Linear);

    static Wobble Wobbling(SceneThing thing, Aspect<Vector3> aspect, float seconds, Vector3[] offsets)
    {
        var obj = ObjectOf(thing);
        return new(obj, seconds, offsets, () => aspect.Read(obj), value => aspect.Write(obj, value)) { Starter = thing };
    }

    static Quaternion Between(Quaternion from, Quaternion to, float t) => Quaternion.Normalize(Quaternion.Slerp(from, to, t));

    sealed record Aspect<T>(Func<SceneObject, T> Read, Action<SceneObject, T> Write);
}
