namespace Nookery.Game;

/// <summary>A picture and the steps that change it once it is in its slot: what a flat item and its variants share.</summary>
sealed class FlatLook(Component owner, SpriteRenderer picture, List<InteractionAction> steps)
{
    const float IdleDelay = 0.5f;

    int order;
    int idleNumber;

    /// <summary>Gives it its place in the furnished room, and the number after which its idle clips are named.</summary>
    public void Seat(int order, int idleNumber)
    {
        (this.order, this.idleNumber) = (order, idleNumber);
        picture.SetSorting(SortingLayer.Default, order);
    }

    /// <summary>Puts what the steps switch into its state from before the placing.</summary>
    public void Rewind()
    {
        foreach (var step in steps.Where(static step => step.type == OnDone.SetActiveObject))
            step.objectDone?.SetActive(!step.isActiveObject);
    }

    public void Run(InteractionAction step)
    {
        if (step.type != OnDone.RunAnim)
            Apply(step);
        else if (step.animToRun.Contains("idle"))
            Tween.Delay(IdleDelay, () => Animate(step)).WithId(owner).EndsWith(owner.Object);
        else
            Animate(step);
    }

    /// <summary>Takes the end state of every step at once.</summary>
    public void Settle()
    {
        foreach (var step in steps)
        {
            Apply(step);
            if (step is not { type: OnDone.RunAnim, anim: { } figure })
                continue;

            if (step.isLoop)
                figure.Play(step.animToRun, loop: true);
            else if (step.isRunIdle)
                Idle(step, figure);
            else
                figure.Play(step.animToRun).Time = figure.LengthOf(step.animToRun);
        }
    }

    /// <summary>The step for a won level, which only plays a clip or calls an operation.</summary>
    public void End(InteractionAction step)
    {
        if (step.type == OnDone.RunMethod)
            step.eventOnDone.Invoke();
        if (step.type != OnDone.RunAnim)
            return;

        Tween.Kill(owner);
        Animate(step);
        if (step.layerId != 0)
            step.anim?.sortingOrder = step.layerId;
    }

    /// <summary>Moves it and all that its steps show by so many orders.</summary>
    public void Shift(int amount) => MoveTo(order + amount, amount);

    /// <summary>Overlays have orders of their own, which move only by <paramref name="amount"/>.</summary>
    public void MoveTo(int order, int amount)
    {
        picture.sortingOrder = this.order = order;
        foreach (var step in steps)
        {
            if (step.type == OnDone.OpenOverlay)
                step.layerId += amount;
            step.Shown?.sortingOrder = OrderOf(step);
        }
    }

    int OrderOf(InteractionAction step) => step.type == OnDone.OpenOverlay ? step.layerId : order;

    void Apply(InteractionAction step)
    {
        if (step.Shown is { } shown)
        {
            shown.Object.SetActive(true);
            shown.SetSorting(SortingLayer.Default, OrderOf(step));
            if (step.type != OnDone.OpenSprite)
                picture.Enabled = false;
        }
        else if (step.type == OnDone.RunMethod)
        {
            step.eventOnDone.Invoke();
        }
        else if (step.type == OnDone.SetActiveObject)
        {
            step.objectDone?.SetActive(step.isActiveObject);
        }
    }

    void Animate(InteractionAction step)
    {
        if (step.anim is not { } figure)
        {
            Log.Error($"No Anim to run {owner.Name}");
            return;
        }

        Apply(step);
        figure.ClearTracks();
        var playback = figure.Play(step.animToRun, step.isLoop);
        if (step is { isLoop: false, isRunIdle: true })
            playback.Then(() => Idle(step, figure));
    }

    void Idle(InteractionAction step, Skeleton figure)
    {
        var clip = step.IdleClip(idleNumber);
        if (figure.HasClip(clip))
            figure.Play(clip, step.isIdleLoop);
        else
            Log.Error($"No Idle Anim {owner.Name} {clip}");
    }
}
