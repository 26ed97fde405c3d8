namespace Nookery.Game;

/// <summary>Where on the screen a banner stands.</summary>
public enum AD_BANNER_POS { TOP, BOTTOM, CENTER, TOPDOWN }

/// <summary>The way round that an ad is laid out.</summary>
public enum App_Open_ad_Orien { Orien_Portraid, Orien_Landscape }
