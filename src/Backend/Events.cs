/*
 * Stores each posted event under the name in its path, together with the query, the unescaped body
 * and the time of arrival.
 */
using System.Net;
using System.Text.Json;

namespace Nookery.Backend;

/// <summary>Keeps the game's events, each a JSON text that comes escaped as a form.</summary>
sealed class Events(Store store, TimeProvider clock)
{
    public void Map(RouteGroupBuilder api) => api.MapPost("{name}", async (string name, HttpRequest request) =>
    {
        try
        {
            using var reader = new StreamReader(request.Body);
            var body = WebUtility.UrlDecode(await reader.ReadToEndAsync());
            // Parsed only as a check: a malformed body throws here, before anything is stored, and
            // the text itself is kept as it came.
            JsonDocument.Parse(body).Dispose();

            store.Run("INSERT INTO events VALUES ($1, $2, $3, $4)", name, $"{request.QueryString}".TrimStart('?'), body, clock.GetUtcNow());
            return Results.Ok(new { status = 1 });
        }
        catch (JsonException)
        {
            return Results.BadRequest();
        }
        catch (BadHttpRequestException error)
        {
            // Reading a body longer than Server.LargestBody throws this with status 413.
            return Results.StatusCode(error.StatusCode);
        }
    });
}
