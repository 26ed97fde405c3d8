namespace Nookery.Game;

/// <summary>The spray's cloud: it stuns the cockroaches that the trigger on its object touches.</summary>
public sealed class FryingSpraySpark : Component
{
    public FryingSpray fryingSpray;

    protected override void OnCreated() => Get<FlatCollider>()?.onEntered.Add(Touch);

    void Touch(FlatCollider other)
    {
        if (other.Object.GetInParents<Cockroach>() is { } cockroach)
            fryingSpray.cockroachPhase.KillCockroach(cockroach);
    }
}
