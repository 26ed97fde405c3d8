/*
 * Keeps the table of client apps behind four calls that list, add, change and delete. Each change
 * is a single SQL statement whose RETURNING clause hands back the row it touched, so no second
 * query is needed. Answer turns that row, or its absence, into the reply, and Read shapes rows for
 * it and for the list alike.
 */
using Microsoft.Data.Sqlite;

namespace Nookery.Backend;

/// <summary>The list of client apps. It governs nothing, since any token can edit it.</summary>
sealed class Apps(Store store, TimeProvider clock)
{
    string Now => clock.GetUtcNow().UtcDateTime.ToString("o");

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("apps", () => new { success = true, apps = store.Rows("SELECT * FROM apps ORDER BY rowid", Read) });

        // A new app starts active whatever the body says, and $6 gives both times the same value.
        api.MapPost("apps", (Fields app) => Answer("INSERT INTO apps VALUES ($1, $2, $3, $4, $5, 1, $6, $6) RETURNING *",
            Guid.NewGuid().ToString(), app.Name ?? "", app.Platform ?? "", app.BundleId ?? "", app.AppStoreId ?? "", Now));

        // A field left out arrives as null and keeps its stored value, while an empty text
        // replaces it.
        api.MapPut("apps/{id}", (string id, Fields app) => Answer("""
            UPDATE apps SET name = ifnull($2, name), platform = ifnull($3, platform), bundleId = ifnull($4, bundleId),
                appStoreId = ifnull($5, appStoreId), isActive = ifnull($6, isActive), updatedAt = $7
            WHERE id = $1 RETURNING *
            """, id, app.Name, app.Platform, app.BundleId, app.AppStoreId, app.IsActive, Now));

        api.MapDelete("apps/{id}", (string id) => Answer("DELETE FROM apps WHERE id = $1 RETURNING *", id));
    }

    /// <summary>
    /// SQLite has no boolean type, so isActive is stored as a number and turned back here.
    /// </summary>
    static object Read(SqliteDataReader row) => Enumerable.Range(0, row.FieldCount)
        .ToDictionary(row.GetName, column => row.GetName(column) == "isActive" ? row.GetBoolean(column) : row.GetValue(column));

    object Answer(string sql, params object?[] values) => store.Rows(sql, Read, values) is [var app]
        ? new { success = true, app }
        : new { success = false, message = "There is no such app." };

    sealed record Fields(string? Name, string? Platform, string? BundleId, string? AppStoreId, bool? IsActive);
}
