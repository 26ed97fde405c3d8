namespace Nookery.Game;

/// <summary>One entry of the backend's list of apps.</summary>
[WireFields(nameof(Id), nameof(Name), nameof(Platform), nameof(BundleId), nameof(AppStoreId), null,
    nameof(IsActive), nameof(CreatedAt), nameof(UpdatedAt))]
public sealed class AppInfo : WireRecord
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Platform { get; set; } = "";
    public string BundleId { get; set; } = "";
    public string AppStoreId { get; set; } = "";
    public bool IsActive { get; set; }
    public string CreatedAt { get; set; } = "";
    public string UpdatedAt { get; set; } = "";
}

/// <summary>Asks for all apps.</summary>
public sealed class AppListRequest : WireRecord;

/// <summary>All apps.</summary>
[WireFields(nameof(Success), nameof(Apps), nameof(Message))]
public sealed class AppListResponse : CloudResponse
{
    public List<AppInfo> Apps { get; init; } = [];
}

/// <summary>Adds an app.</summary>
[WireFields(null, nameof(Name), nameof(Platform), nameof(BundleId), nameof(AppStoreId))]
public sealed class AppRegisterRequest : WireRecord
{
    public string Name { get; set; } = "";
    public string Platform { get; set; } = "";
    public string BundleId { get; set; } = "";
    public string AppStoreId { get; set; } = "";
}

/// <summary>The app as it was added.</summary>
[WireFields(nameof(Success), nameof(App), nameof(Message))]
public sealed class AppRegisterResponse : CloudResponse
{
    public AppInfo? App { get; set; }
}

/// <summary>Changes those members of an app that have a value.</summary>
[WireFields(nameof(Name), nameof(Platform), nameof(BundleId), nameof(AppStoreId), nameof(IsActive))]
public sealed class AppUpdateRequest : WireRecord
{
    public string? Name { get; set; }
    public string? Platform { get; set; }
    public string? BundleId { get; set; }
    public string? AppStoreId { get; set; }
    public bool? IsActive { get; set; }
}

/// <summary>The app as it is after a change.</summary>
[WireFields(nameof(Success), nameof(App), nameof(Message))]
public sealed class AppUpdateResponse : CloudResponse
{
    public AppInfo? App { get; set; }
}

/// <summary>Removes the app that the address names. The call goes without it.</summary>
public sealed class AppDeleteRequest : WireRecord;

/// <summary>Whether an app was removed.</summary>
public sealed class AppDeleteResponse : CloudResponse;
