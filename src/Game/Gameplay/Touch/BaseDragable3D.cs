namespace Nookery.Game;

/// <summary>A solid thing that follows the finger at its own distance from the camera.</summary>
public class BaseDragable3D : BaseInteractableObject, IDragged3D, ILoose
{
    public float _smoothSpeed = 25;

    Vector3 pointerOffsetScreen;

    public bool IsBeingDragged { get; protected set; }

    public bool IsLoose => Get<SolidCollider>() is { IsRunning: true };

    /// <summary>How far above the finger it floats.</summary>
    public float offsetDistance { get; private set; }

    static Camera View => CamCtrl.Instance.mainCamera;

    protected override void OnCreated()
    {
        MakeInteractable(InteractionType.Drag3D);
        offsetDistance = Object.GetInChildren<Renderer>()?.Bounds.Size switch
        {
            { X: < 3, Y: < 3, Z: < 3 } => 2.5f,
            { X: < 4, Y: < 4, Z: < 4 } => 1.5f,
            _ => 0,
        };
    }

    public virtual void BeginDrag(Vector3 touchOnScreen)
    {
        this.KillTweens();
        IsBeingDragged = true;
        Get<SolidCollider>()?.Enabled = false;

        // The depth is measured here, because the camera takes its pose only after the room has been created.
        pointerOffsetScreen = View.WorldToScreen(Object.Position) - touchOnScreen.WithZ(0);
    }

    public virtual void EndDrag() => IsBeingDragged = false;

    public virtual void ResetDrag()
    {
        IsBeingDragged = false;
        Get<SolidCollider>()?.Enabled = true;
        Lie();
    }

    public void Lie() => DragFollow.Settle(this);

    public void SetPositionSmooth(Vector3 touch) =>
        Object.Position = DragFollow.SolidStep(View, Object.Position, touch.WithZ(0) + pointerOffsetScreen, offsetDistance, _smoothSpeed);
}
