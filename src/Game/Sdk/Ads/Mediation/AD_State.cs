namespace Nookery.Game;

/// <summary>What became of a request for an ad. The values that end in 2 tell of a second ad that follows the first.</summary>
public enum AD_State
{
    AD_NONE,
    AD_LOAD_FAIL,
    AD_LOAD_OK,
    AD_LOAD_OK_WAIT,
    AD_SHOW_FAIL,
    AD_SHOW,
    AD_SHOW_MISS_CB,
    AD_REWARD_FAIL,
    AD_REWARD_OK,
    AD_CLOSE,
    AD_LOAD_FROM_EXIST,
    AD_SHOW_FAIL2,
    AD_SHOW2,
    AD_CLOSE2,
}

/// <summary>Hears every state of one request, in order. A refused request is answered by its return value alone.</summary>
public delegate void AdCallBack(AD_State state);

/// <summary>What every caller asks of a state.</summary>
public static class AdStates
{
    /// <summary>The request is over, with or without an ad having been seen. Only a reward may still come, after a lost report.</summary>
    public static bool IsFinal(this AD_State state) => state is AD_State.AD_SHOW_FAIL or AD_State.AD_CLOSE or AD_State.AD_SHOW_FAIL2
        or AD_State.AD_CLOSE2 or AD_State.AD_SHOW_MISS_CB;
}
