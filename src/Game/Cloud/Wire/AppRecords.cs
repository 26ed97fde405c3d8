namespace Nookery.Game;

/// <summary>One entry of the backend's list of apps.</summary>
public sealed class AppInfo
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
public sealed class AppListRequest;

/// <summary>All apps.</summary>
public sealed class AppListResponse : CloudResponse
{
    public List<AppInfo> Apps { get; init; } = [];
}

/// <summary>Adds an app.</summary>
public sealed record AppRegisterRequest(string Name = "", string Platform = "", string BundleId = "", string AppStoreId = "");

/// <summary>The app as it was added.</summary>
public sealed class AppRegisterResponse : CloudResponse
{
    public AppInfo? App { get; set; }
}

/// <summary>Changes those members of an app that have a value.</summary>
public sealed record AppUpdateRequest(string? Name = null, string? Platform = null, string? BundleId = null, string? AppStoreId = null,
    bool? IsActive = null);

/// <summary>The app as it is after a change.</summary>
public sealed class AppUpdateResponse : CloudResponse
{
    public AppInfo? App { get; set; }
}

/// <summary>Whether an app was removed.</summary>
public sealed class AppDeleteResponse : CloudResponse;
