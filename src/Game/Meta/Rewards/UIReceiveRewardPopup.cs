/*
 * Lists the given resources in rows that pop in one after another, and holds the close button back
 * until they have had their time. Setup does not pay anything.
 */
namespace Nookery.Game;

/// <summary>Lists what the player has been given; the opener's close action pays it.</summary>
public class UIReceiveRewardPopup : PopupUI
{
    const float SecondsPerRow = 0.2f;

    public Template rowTemplate;
    public SceneObject holder;
    public Button closeButton;
    public Group canvasGroup;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeButton, Dismiss);
    }

    public void Setup(IReadOnlyList<DataResource> dataResources)
    {
        canvasGroup.opacity = 1;
        for (var i = 0; i < dataResources.Count; i++)
            rowTemplate.Spawn<UIRewardItemInfo>(holder).Setup(dataResources[i], i);

        closeButton.Object.SetActive(dataResources.Count == 0);
        // Five rewards hold the button back for 5 * 0.2 = 1 second; an empty list shows it at
        // once.
        Tween.Delay(dataResources.Count * SecondsPerRow, () => closeButton.Object.SetActive(true)).EndsWith(Object);
    }
}
