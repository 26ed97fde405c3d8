namespace Nookery.Game;

/// <summary>Plays an effect just behind a flat item that has been placed.</summary>
public sealed class PlayParticleSystem : Component
{
    const float BehindItem = 0.1f;
    const string Unassigned = "The particle effect is not assigned.";

    public ParticleEmitter? fx;

    public void Play(Item item)
    {
        if (fx is null)
        {
            Log.Warning(Unassigned);
            return;
        }

        fx.Object.Position = fx.Object.Position.WithZ(BehindItem);
        fx.Object.SetActive(true);
        foreach (var emitter in fx.Object.GetAllInChildren<Renderer>())
            emitter.SetSorting(SortingLayer.Default, item.layerID);

        fx.Play();
    }

    /// <summary>Stops the effect, and switches this object off if it is an effect itself.</summary>
    public void Stop()
    {
        if (fx is null)
        {
            Log.Warning(Unassigned);
            return;
        }

        fx.Stop();
        Get<ParticleEmitter>()?.Object.SetActive(false);
    }
}
