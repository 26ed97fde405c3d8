namespace Nookery.Game;

/// <summary>Marks an object as a button for whoever looks for one; it does nothing itself.</summary>
public class UIButton : Component;
