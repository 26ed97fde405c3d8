/*
 * Moves one cockroach by a heading that several rules bend in turn. In each frame the spray is
 * dealt with first, then Move probes the floor, mixes in the push from neighbours and takes the
 * step, and Face turns the drawing towards the result. They share direction, so their order
 * decides which rule has the last word. Init supplies the spray and the floor's collider; without
 * the one nothing is fled from, and without the other no step is refused.
 */
namespace Nookery.Game;

/// <summary>Steers a cockroach that is drawn facing right: over its floor, apart from the others and away from the spray.</summary>
public sealed class Cockroach_Boid2D : Component
{
    const int MostNeighbours = 16;
    const float TurnSeconds = 0.2f;

    public MovementSettings movement = new();
    public FloorSettings floor = new();
    public SeparationSettings separation = new();
    public SprayAvoidanceSettings spray = new();

    readonly List<FlatCollider> separationResults = new(MostNeighbours);
    SceneObject? sprayTransform;
    FlatCollider? cachedFloorCol;
    float fleeTimer;
    float directionAngle;
    float directionTimer;

    // Its facing follows its heading by hand: a tween for each change of heading would make garbage in every frame.
    float lastTweenAngle;
    float turnStart;
    float turnTime = TurnSeconds;

    public Vector2 direction { get; private set; }

    public bool isPaused { get; private set; }

    Vector2 Here => Object.Position.XY();

    protected override void OnStarted()
    {
        // Any heading will do to begin with. Start and target angle are then set alike, so that
        // Face shows it at once and does not turn towards it.
        Turn(0, 360);
        turnStart = lastTweenAngle = Heading.AngleOf(direction);
        Face();
    }

    protected override void OnFrame()
    {
        // Paused, it keeps its heading, and its timers stand still too.
        if (isPaused)
            return;

        directionTimer += Time.Delta;
        AvoidSpray();
        Move();
        Face();
    }

    public void Init(SceneObject? sprayTf, FlatCollider? floorCol) => (sprayTransform, cachedFloorCol) = (sprayTf, floorCol);

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;

    void AvoidSpray()
    {
        if (!sprayTransform.Exists() || Vector2.Distance(Here, sprayTransform.Position.XY()) > spray.sprayDetectRadius)
            return;

        // Away from the spray counts double, so even a cockroach that runs straight at it is
        // turned round: 2 - 1 leaves 1 in the direction of flight.
        direction = (2 * (Here - sprayTransform.Position.XY()).Unit() + direction).Unit();
        fleeTimer = spray.fleeDuration;
    }

    void Move()
    {
        // Fleeing lasts on after it has left the spray's radius, until the timer runs out. With
        // the defaults it then runs at 1.5 * 2 = 3 units a second, and the cap of 0.2 a step takes
        // hold in frames longer than about 0.07 seconds.
        var speed = movement.moveSpeed * (fleeTimer > 0 ? spray.fleeSpeedMultiplier : 1);
        fleeTimer = MathF.Max(0, fleeTimer - Time.Delta);

        // The end of the probe is asked, because a ray that begins on the floor always meets it.
        if (Query.At(Here + direction * floor.rayDetectDistance, floor.floorMask) is null)
            TurnAbout();
        else if (directionTimer > movement.directionChangeInterval)
            Turn(-45, 45);

        // The push has length 1 or 0 before it is scaled. At the default strength of 1.5 it
        // outweighs the heading, so a cockroach running straight at another turns back.
        direction = (direction + Separation() * separation.separationStrength).Unit();
        var next = Here + direction * MathF.Min(speed * Time.Delta, movement.maxStepPerFrame);
        // Compared with false, because with no collider the answer is null, and then the step must
        // be taken.
        if (cachedFloorCol?.Contains(next) != false)
        {
            Object.Position = next.WithZ(Object.Position.Z);
            return;
        }

        // The step is refused and it stays put for this frame, with a new heading for the next.
        // Only if it already stands outside is it set back on the nearest point of the floor.
        TurnAbout();
        if (!cachedFloorCol.Contains(Here))
            Object.Position = cachedFloorCol.Nearest(Here).WithZ(0);
    }

    Vector2 Separation()
    {
        var push = Vector2.Zero;
        Query.AllWithin(Here, separation.separationRadius, separationResults, separation.boidMask);
        for (var i = 0; i < Math.Min(separationResults.Count, MostNeighbours); i++)
        {
            // Its own colliders may be among the results and must not push it.
            if (!separationResults[i].Object.IsWithin(Object))
                push += (Here - separationResults[i].Object.Position.XY()).Unit();
        }

        return push.Unit();
    }

    void TurnAbout() => Turn(150, 210);

    void Turn(float least, float most)
    {
        // The timer starts over with every turn, also one forced by the floor's edge, so the next
        // stroll turn is a full interval away.
        directionAngle += Dice.Range(least, most);
        (direction, directionTimer) = (Heading.Of(directionAngle), 0);
    }

    void Face()
    {
        var target = Heading.AngleOf(direction);
        // Only a target more than 1 degree from the last one restarts the turn, from the angle now
        // shown. Smaller changes wait until they add up, or the turn would begin anew in nearly
        // every frame.
        if (MathF.Abs(Maths.TurnBetween(lastTweenAngle, target)) > 1)
            (turnStart, lastTweenAngle, turnTime) = (Object.Angles.Z, target, 0);

        turnTime = MathF.Min(turnTime + Time.Delta, TurnSeconds);
        // Eased out: after 0.1 of the 0.2 seconds, three quarters of the turn are done, or 67.5 of
        // 90 degrees.
        var turned = Maths.TurnBetween(turnStart, lastTweenAngle) * Ease.OutQuad.Evaluate(turnTime / TurnSeconds);
        Object.Angles = Vector3.UnitZ * (turnStart + turned);
    }

    /// <summary>How it wanders.</summary>
    public sealed class MovementSettings
    {
        public float moveSpeed = 1.5f;
        public float directionChangeInterval = 1.5f;

        /// <summary>So that a long frame cannot throw it across the floor.</summary>
        public float maxStepPerFrame = 0.2f;
    }

    /// <summary>How it feels for the floor ahead.</summary>
    public sealed class FloorSettings
    {
        public Layer floorMask;
        public float rayDetectDistance = 0.4f;
    }

    /// <summary>How it keeps apart from the others.</summary>
    public sealed class SeparationSettings
    {
        public float separationRadius = 1.2f;
        public float separationStrength = 1.5f;
        public Layer boidMask;
    }

    /// <summary>How it flees.</summary>
    public sealed class SprayAvoidanceSettings
    {
        public float sprayDetectRadius = 3;
        public float fleeSpeedMultiplier = 2;
        public float fleeDuration = 1.5f;
    }
}
