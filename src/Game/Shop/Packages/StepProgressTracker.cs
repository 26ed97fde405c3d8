namespace Nookery.Game;

/// <summary>How far the player has come in a package whose bundles are taken in order.</summary>
public sealed record StepProgressTracker(EPackName packType, int TotalSteps)
{
    public int CurrentStep => IAPManager.Instance.GetPackageData(packType).countPurchase;

    public bool IsCompleted => CurrentStep >= TotalSteps;

    public bool IsStepUnlocked(int stepIndex) => CurrentStep >= stepIndex;

    public bool IsStepPurchased(int stepIndex) => stepIndex < CurrentStep;
}
