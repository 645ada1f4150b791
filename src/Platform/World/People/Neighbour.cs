using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>Somebody who lives in the world and plays too.</summary>
/// <param name="Number">Place in the list; everything else about them is drawn by it.</param>
/// <param name="Name">Also with a family name.</param>
/// <param name="Picture">Name of a picture.</param>
/// <param name="League">Where they compete.</param>
/// <param name="Diligence">0 to 1.</param>
/// <param name="Wakes">Hour of the day, in UTC.</param>
/// <param name="Awake">Hours until they sleep.</param>
/// <param name="Level">Where a friend of everybody stood when the world began; 0 for all others.</param>
internal sealed record Neighbour(int Number, string Name, string Picture, string League, double Diligence, int Wakes, int Awake, int Level)
{
    /// <summary>As the cloud would have given it.</summary>
    internal string Id { get; } = "home:" + Uuid(Number);

    internal string SocialId { get; } = $"10{Number:000}{Draw.Of(Number, 7) % 10_000_000_000:0000000000}";

    internal string FirstName => Name.Split(' ')[0];

    internal bool IsFriend => Level > 0;

    private static string Uuid(int number)
    {
        Span<byte> bytes = stackalloc byte[16];
        BitConverter.TryWriteBytes(bytes, Draw.Of(number, 1));
        BitConverter.TryWriteBytes(bytes[8..], Draw.Of(number, 2));
        return new Guid(bytes).ToString();
    }
}

/// <summary>All neighbours, from "neighbours.json".</summary>
internal sealed class Neighbourhood(WorldOptions options)
{
    private readonly Lazy<IReadOnlyList<Neighbour>> all = new(() =>
    {
        var number = 0;
        return ContentFiles.Entries(Path.Combine(options.Content, "neighbours.json"), options.Log, entry => Read(entry, ++number)).ToList();
    });

    internal IReadOnlyList<Neighbour> All => all.Value;

    internal IEnumerable<Neighbour> Friends => All.Where(one => one.IsFriend);

    private static Neighbour Read(JsonElement entry, int number)
    {
        var (wakes, sleeps) = (Hour(entry, "wakes"), Hour(entry, "sleeps"));
        var diligence = entry.GetProperty("diligence").GetDouble();
        if (diligence is < 0 or > 1) throw new FormatException("diligence lies between 0 and 1");
        var isFriend = entry.TryGetProperty("friend", out var friend) && friend.GetBoolean();
        return new Neighbour(number, entry.GetProperty("name").GetString()!, $"neighbour-{entry.GetProperty("face").GetInt32()}",
            entry.GetProperty("league").GetString()!, diligence, wakes, Math.Max((sleeps - wakes + 24) % 24, 2), isFriend ? Math.Max(entry.GetProperty("level").GetInt32(), 1) : 0);
    }

    private static int Hour(JsonElement entry, string name) =>
        entry.GetProperty(name).GetInt32() is >= 0 and < 24 and var hour ? hour : throw new FormatException($"{name} is an hour");
}
