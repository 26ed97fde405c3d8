namespace Nookery.Game;

/// <summary>The two buttons under an offer of a subscription. Without an address they are hidden.</summary>
static class PolicyButtons
{
    public static void Bind(Button policy, Button terms)
    {
        policy.onClick.Add(InappHelper.Instance.onclickPolicy);
        terms.onClick.Add(InappHelper.Instance.onclickTermsofuse);
        policy.Object.SetActive(AppConfig.urlPolicy is not null);
        terms.Object.SetActive(AppConfig.urlPolicy is not null);
    }
}
