/*
 * Shows the podium with the prizes and pays them on the button. Setup has to come before the
 * claim, because it stores the rewards that ClaimReward passes on.
 */
namespace Nookery.Game;

/// <summary>Hands over the prize of a week that the player has ended among the first three.</summary>
public sealed class UIRankingRewardPopup : PopupUI
{
    public Button claimButton;
    public Template rowTemplate;
    public SceneObject holder;
    public RankPodium podium;
    public Text txt;

    DataResource[] rewards = [];

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(claimButton, ClaimReward);
    }

    public void Setup(DataResource[] rewards, List<UserRankData> top)
    {
        this.rewards = rewards;
        holder.DestroyChildren();
        foreach (var (i, reward) in rewards.Index())
            rowTemplate.Spawn<UIRewardItemInfo>(holder).Setup(reward, i);

        podium.Show(top);
        // FindIndex counts from 0, so index 2 is written as place 3.
        txt.SetKey("rank_congrats", top.FindIndex(row => row.IsPlayer) + 1);
    }

    public void ClaimReward()
    {
        DataManager.Instance.Withdraw(RankingManager.PrizeName);
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.fixed_ui, "reward", RankingManager.PrizeName, null, rewards);
        // The field is emptied so that a further call has nothing left to hand over.
        rewards = [];
        Hide();
    }
}
