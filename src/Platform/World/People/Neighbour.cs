using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// An invented person who lives in the <see cref="World"/> on this machine and plays, too: as a friend of players, and
/// in events.
/// </summary>
/// <param name="Number">Their place in the file, from 1. Whatever they do by chance is drawn from it.</param>
/// <param name="Name">First and family name. Most have only the first.</param>
/// <param name="Picture">Name of a picture.</param>
/// <param name="Diligence">How much they play: from 0 to 1.</param>
/// <param name="WakeHour">The hour in which they get up, by the player's clock.</param>
/// <param name="HoursAwake">For how many hours they are up.</param>
/// <param name="FirstLevel">Where a friend of the first player stood when the world began; 0 for all others.</param>
internal sealed record Neighbour(
    int Number,
    string Name,
    string Picture,
    double Diligence,
    int WakeHour,
    int HoursAwake,
    int FirstLevel
)
{
    private const int LeastHoursAwake = 2;

    /// <summary>
    /// Numbers that make each draw about a neighbour another one. They must stay: with others everybody would get a new
    /// id.
    /// </summary>
    private const int DrawOfIdBeginning = 1,
        DrawOfIdEnd = 2,
        DrawOfSocialId = 7;

    /// <summary>The id in the cloud's tables, of the same form as players have.</summary>
    internal string Id { get; } = "home:" + Uuid(Number);

    /// <summary>Their id in the social network, of 15 digits: 10, <see cref="Number"/>, and ten random ones.</summary>
    internal string SocialId { get; } =
        $"10{Number:000}{StableRandom.Hash(Number, DrawOfSocialId) % 10_000_000_000:0000000000}";

    internal string FirstName => Name.Split(' ')[0];

    internal bool IsFriend => FirstLevel > 0;

    private static string Uuid(int number)
    {
        Span<byte> bytes = stackalloc byte[16];
        BitConverter.TryWriteBytes(bytes, StableRandom.Hash(number, DrawOfIdBeginning));
        BitConverter.TryWriteBytes(bytes[8..], StableRandom.Hash(number, DrawOfIdEnd));
        return new Guid(bytes).ToString();
    }

    // ---- The file "neighbours.json" ----

    /// <summary>Throws if the entry is not written as it should be.</summary>
    internal static Neighbour Read(JsonElement entry, int number)
    {
        var (wakes, sleeps) = (Hour(entry, "wakes"), Hour(entry, "sleeps"));
        // Somebody may go to bed after midnight.
        var awake = Math.Max((sleeps - wakes + 24) % 24, LeastHoursAwake);
        var diligence = ContentFiles.Require(entry, "diligence", value => value.GetDouble());
        if (diligence is < 0 or > 1)
            throw new FormatException("diligence lies between 0 and 1");
        var isFriend =
            entry.TryGetProperty("friend", out _)
            && ContentFiles.Require(entry, "friend", value => value.GetBoolean());
        return new Neighbour(
            number,
            ContentFiles.Require(entry, "name", value => value.GetString()!),
            $"neighbour-{ContentFiles.Require(entry, "face", value => value.GetInt32())}",
            diligence,
            wakes,
            awake,
            isFriend ? Math.Max(ContentFiles.Require(entry, "level", value => value.GetInt32()), 1) : 0
        );
    }

    private static int Hour(JsonElement entry, string name) =>
        ContentFiles.Require(entry, name, value => value.GetInt32()) is >= 0 and < 24 and var hour
            ? hour
            : throw new FormatException($"{name} is an hour");
}
