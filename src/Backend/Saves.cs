/*
 * Shares one saved text among the devices of a group. A device's first push creates a group;
 * another device joins it by consuming a code that a member generated. Devices and codes are
 * stored only as digests, so the code itself is known only from the reply to Generate. Each call
 * runs in one transaction, so its reads and writes belong together.
 */
using System.Security.Cryptography;

namespace Nookery.Backend;

/// <summary>One text for each group of devices, and the codes by which a device joins a group.</summary>
sealed class Saves(Store store, TimeProvider clock)
{
    // A code is read off one screen and typed into another, so it has no letters that look like digits.
    const string CodeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    /// <summary>
    /// Ten places of 32 letters each give 32^10, or 2^50, codes.
    /// </summary>
    const int CodeLength = 10;
    const int CodeMinutes = 5;

    public void Map(RouteGroupBuilder api)
    {
        Map("sync/push", Push);
        Map("sync/pull", (device, _) => SaveOf(GroupOf(device)));
        Map("otp/generate", (device, _) => Generate(device));
        Map("otp/consume", Consume);

        // The handlers receive the digest, never the id itself. A refusal is an ordinary result,
        // so the transaction still commits; only an exception undoes the work.
        void Map(string path, Func<string, Call, object> answer) => api.MapPost(path, (Call call) => string.IsNullOrEmpty(call.DeviceId)
            ? Refusal("The device has no id.")
            : store.Atomically(() => answer(Access.Digest(call.DeviceId), call)));
    }

    static object Refusal(string message) => new { success = false, message };

    object Push(string device, Call call)
    {
        if (string.IsNullOrEmpty(call.Data))
            return Refusal("The save is empty.");

        // A device that already has a group keeps it, so its push overwrites the save for all
        // members.
        var group = GroupOf(device) ?? Guid.NewGuid().ToString();
        Join(device, group);
        store.Run("REPLACE INTO saves VALUES ($1, $2)", group, call.Data);
        return new { success = true, syncGroupId = group };
    }

    object Generate(string device)
    {
        if (GroupOf(device) is not { } group)
            return Refusal("The device has no save.");

        var (otp, now) = (RandomNumberGenerator.GetString(CodeLetters, CodeLength), clock.GetUtcNow());
        var expiry = now.AddMinutes(CodeMinutes);
        // Expired codes are cleared here, whenever a new one is made.
        store.Run("DELETE FROM codes WHERE expires <= $1; INSERT INTO codes VALUES ($2, $3, $4)", now, Access.Digest(otp), group, expiry);
        return new { success = true, otp, expiresAt = expiry.UtcDateTime };
    }

    object Consume(string device, Call call)
    {
        var code = Access.Digest(call.Otp?.ToUpperInvariant() ?? "");
        // Deleting and reading in one statement makes a code work only once. An expired one is not
        // matched and stays until the next Generate.
        if (store.Text("DELETE FROM codes WHERE digest = $1 AND expires > $2 RETURNING groupId", code, clock.GetUtcNow()) is not { } group)
            return Refusal("The code is wrong, used or too old.");

        Join(device, group);
        return SaveOf(group);
    }

    string? GroupOf(string device) => store.Text("SELECT groupId FROM devices WHERE digest = $1", device);

    /// <summary>
    /// The digest is the primary key, so joining moves a device out of its former group, whose save
    /// remains.
    /// </summary>
    void Join(string device, string group) => store.Run("REPLACE INTO devices VALUES ($1, $2)", device, group);

    /// <summary>
    /// A null group equals no row in SQL, so an unknown device gets empty texts and still success.
    /// </summary>
    object SaveOf(string? group) =>
        new { success = true, syncGroupId = group ?? "", data = store.Text("SELECT data FROM saves WHERE groupId = $1", group) ?? "" };

    // The user id that comes along is not read: nothing proves it.
    sealed record Call(string? DeviceId, string? Data, string? Otp);
}
