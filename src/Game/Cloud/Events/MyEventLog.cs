namespace Nookery.Game;

/// <summary>The events of the backend's log. Each name is the end of the address that it is posted to.</summary>
public enum MyEventLog { login, logLevel, logInApp, logResource, logSessionMode, logAd, logDie, AdsMaxConversionData }

/// <summary>How hard a level is, as the backend's event log names it.</summary>
public enum TypeDif { Easy, Normal, Hard }

/// <summary>How a level began or ended.</summary>
public enum LevelPassStatus { Play, PlayRe, PlayAgain, Win, WinAgain, Lose, LoseAgain, Skip, End4Re, EndOther }

/// <summary>The kinds of shown ad that the event log counts.</summary>
public enum AdsTypeLog { Interstitial, Reward }
