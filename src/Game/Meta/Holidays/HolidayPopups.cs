namespace Nookery.Game;

// A popup's template is found by its class, so each holiday has one to bring its own skin, rules and rooms.

/// <summary>The popup of the Moon Festival.</summary>
public sealed class UIMoonFestivalEvent : UIHolidayEvent;

/// <summary>The popup of Halloween.</summary>
public sealed class UIHalloweenEvent : UIHolidayEvent;

/// <summary>The popup of Christmas.</summary>
public sealed class UINoelEvent : UIHolidayEvent;

/// <summary>The popup of the Lunar New Year.</summary>
public sealed class UITetEvent : UIHolidayEvent;

/// <summary>The popup of Ramadan.</summary>
public sealed class UIRamadanEvent : UIHolidayEvent;

/// <summary>The popup of Valentine's Day.</summary>
public sealed class UIValentineEvent : UIHolidayEvent;
