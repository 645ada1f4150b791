using System.Security.Cryptography;
using System.Text.RegularExpressions;

namespace Pelloria.Platform;

/// <summary>Somebody who has logged in on this machine, and how far their player has come.</summary>
public sealed record KnownPerson(Person Person, int Level);

/// <summary>
/// The social network of the world on this machine. Everybody who logs in here is a friend of all others who have, and
/// has some of the world's neighbours for friends: these send lives, ask for some, and answer.
/// </summary>
public sealed partial class People(World world)
{
    /// <summary>Stands for the id of whoever is not logged in.</summary>
    public const string Nobody = "11111111";

    /// <summary>What a request brings or asks for.</summary>
    public const string SendLife = "send_life",
        AskLife = "ask_life";

    private const string Table = "PL_UserProfile";
    private const int RememberedDays = 7,
        LongestName = 16;

    /// <summary>
    /// Makes a typed name one short line without characters that labels take for orders; none if nothing is left.
    /// </summary>
    public static string? CleanName(string typed, int longest = LongestName)
    {
        var name = WithoutPiles(new string([.. typed.Where(IsAllowed)])).Trim();
        if (name.Length > longest)
            name = name[..longest].TrimEnd();
        return name.Length == 0 ? null : name;
    }

    private static bool IsAllowed(char letter) =>
        !char.IsControl(letter)
        && !char.IsSurrogate(letter)
        && letter is not ('<' or '>' or '{' or '}' or '\u2028' or '\u2029');

    /// <summary>
    /// Leaves a letter at most two accents, invisible characters between them or not: a pile would cover the text
    /// above.
    /// </summary>
    public static string WithoutPiles(string name) => Pile().Replace(name, "");

    [GeneratedRegex(@"(?<=\p{M}\p{Cf}*\p{M}\p{Cf}*)\p{M}")]
    private static partial Regex Pile();

    /// <summary>Those who have logged in here, but for one.</summary>
    public IReadOnlyList<KnownPerson> Known(string but) =>
        world.Read(Table, file =>
            file.Query(
                    "SELECT id, name, picture FROM people WHERE id <> @0 ORDER BY name",
                    reader => new Person(reader.GetString(0), reader.GetString(1), reader.GetString(2)),
                    but
                )
                .Select(one => new KnownPerson(one, LevelOf(file, one.Id)))
                .ToList()
        );

    public Person Add(string name, string picture, string player)
    {
        var person = Insert(name, picture, player);
        // Their friends come near at once.
        world.LookAgain();
        return person;
    }

    private Person Insert(string name, string picture, string player) => world.Write(Table, file =>
    {
        // Each machine draws its own, and the cloud finds accounts by it: no two may ever be alike.
        var person = new Person("2" + RandomNumberGenerator.GetString("0123456789", 20), CleanName(name) ?? "Guest", picture);
        file.Execute("INSERT INTO people (id, name, picture, player) VALUES (@0, @1, @2, @3)", person.Id, person.Name, person.Picture, player);
        return person;
    });

    public IReadOnlyList<Person> FriendsOf(string me) =>
        [
            .. world.Read(Table, file => world.Neighbours.FriendsOf(file, me)).Select(PersonOf),
            .. Known(me).Select(one => one.Person),
        ];

    /// <summary>The name of somebody's picture; none for a stranger.</summary>
    public string? PictureOf(string person) =>
        world.Neighbours.Find(person)?.Picture
        ?? world.Read(Table, file => file.ExecuteScalar("SELECT picture FROM people WHERE id = @0", person) as string);

    // ---- What they send each other ----

    /// <summary>
    /// All that friends have sent somebody by now. What neighbours send is made up here, for yesterday and today; the
    /// rest has been written down.
    /// </summary>
    public IReadOnlyList<FriendRequest> RequestsTo(string me) => world.Write(Table, file =>
    {
        var (now, ahead) = (world.Options.Clock(), world.Options.UtcOffset());
        file.Execute("DELETE FROM requests WHERE sent < @0", WorldTime.Write(now.AddDays(-RememberedDays)));
        for (var day = -1; day <= 0; day++)
            foreach (var friend in world.Neighbours.FriendsOf(file, me)) PutThoughtOf(file, friend, me, (now + ahead).Date.AddDays(day), ahead);
        var friends = world.Neighbours.All.Select(PersonOf).Concat(file.Query("SELECT id, name, picture FROM people",
            reader => new Person(reader.GetString(0), reader.GetString(1), reader.GetString(2)))).ToDictionary(one => one.Id);
        return file.Query("SELECT id, sender, data FROM requests WHERE receiver = @0 AND gone = 0 AND sent <= @1 ORDER BY sent",
                reader => (Id: reader.GetString(0), From: reader.GetString(1), Data: reader.GetString(2)), me, WorldTime.Write(now))
            .Where(one => friends.ContainsKey(one.From)).Select(one => new FriendRequest(one.Id, friends[one.From], one.Data)).ToList();
    });

    public IReadOnlyList<string> Send(string me, string data, string message, IReadOnlyList<string> to) => world.Write(Table, file =>
    {
        var (now, ahead) = (world.Options.Clock(), world.Options.UtcOffset());
        foreach (var receiver in to)
        {
            Put(file, (data == SendLife ? AnswerTo(file, receiver, me) : null) ?? Guid.NewGuid().ToString("N"), me, receiver, data, message, now);
            // A friend answers one wish a day. The answer's id differs from that of an answer to the friend's own wish.
            if (data == AskLife && world.Neighbours.Find(receiver) is { } friend)
                Put(file, $"{friend.Number}-{DayOf(now + ahead)}-{me}-life", receiver, me, SendLife, "", AnswerOf(friend, now, ahead));
        }

        return to;
    });

    /// <summary>
    /// A wish brings one life, even if whoever answers does not learn that it has arrived and sends it again.
    /// </summary>
    private static string? AnswerTo(WorldFile file, string friend, string me) =>
        file.ExecuteScalar(
            "SELECT id FROM requests WHERE sender = @0 AND receiver = @1 AND data = @2 AND gone = 0 ORDER BY sent LIMIT 1",
            friend,
            me,
            AskLife
        )
            is string wish
            ? $"{wish}-answer"
            : null;

    /// <summary>Takes a request away. Its row stays, so that it is not made up or sent again.</summary>
    public void Delete(string request) =>
        world.Write(Table, file => file.Execute("UPDATE requests SET gone = 1, message = '' WHERE id = @0", request));

    /// <summary>
    /// Writes down what a friend sends the player on a day, if anything: always the same, however often it is asked
    /// for.
    /// </summary>
    /// <param name="day">As the player counts them.</param>
    private static void PutThoughtOf(WorldFile file, Neighbour friend, string me, DateTime day, TimeSpan ahead)
    {
        var (about, number) = (StableRandom.HashText(me), DayOf(day));
        var mood = StableRandom.Value(friend.Number, number, about);
        // A life on every fifth day, and a wish for one on every eighth.
        var data =
            mood < 0.2 ? SendLife
            : mood < 0.32 ? AskLife
            : null;
        if (data is null)
            return;
        var at =
            day.AddHours(friend.Wakes + friend.Awake * StableRandom.Value(friend.Number, number, about, 1)) - ahead;
        Put(file, $"{friend.Number}-{number}-{me}", friend.SocialId, me, data, "", at);
    }

    /// <summary>When a friend answers: soon, unless they sleep.</summary>
    private static DateTime AnswerOf(Neighbour friend, DateTime now, TimeSpan ahead)
    {
        var hour = ((now + ahead).Hour - friend.Wakes + 24) % 24;
        var minutes = StableRandom.Between(2, 45, friend.Number, now.Ticks / TimeSpan.TicksPerMinute);
        return now.AddMinutes(minutes + (hour < friend.Awake ? 0 : (24 - hour) * 60));
    }

    private static long DayOf(DateTime time) => time.Ticks / TimeSpan.TicksPerDay;

    private static void Put(
        WorldFile file,
        string id,
        string from,
        string to,
        string data,
        string message,
        DateTime at
    ) =>
        file.Execute(
            "INSERT OR IGNORE INTO requests (id, sender, receiver, data, message, sent) VALUES (@0, @1, @2, @3, @4, @5)",
            id,
            from,
            to,
            data,
            message,
            WorldTime.Write(at)
        );

    private static Person PersonOf(Neighbour one) => new(one.SocialId, one.Name, one.Picture);

    /// <summary>
    /// Those who have logged in here, and how far they have come. Right after the first login the player's row has no
    /// number yet. Whoever has a row by now counts by it alone: the other one may be that of whoever had this device
    /// before.
    /// </summary>
    internal static List<(string Id, int Level)> Players(WorldFile file) =>
        file.Query("SELECT id, player FROM people", reader => (Id: reader.GetString(0), Player: reader.GetString(1)))
            .ConvertAll(one =>
            {
                var level = LevelOf(file, one.Id);
                if (level == 0)
                    level = LevelWithoutNumber(file, one.Player);
                return (one.Id, Math.Max(level, 1));
            });

    /// <summary>
    /// The level in a player's row that has no person's number yet; 0 if it has one, or if there is no row.
    /// </summary>
    private static int LevelWithoutNumber(WorldFile file, string player)
    {
        var row = WorldTables.Find(file, CloudTables.Find(Table), new Row { ["Unique_Id"] = player });
        return row is not null && row.Text("FB_Id") is "" or Nobody ? row.Number("LastUnlockedLevel") : 0;
    }

    /// <summary>The player's row carries the person's number.</summary>
    private static int LevelOf(WorldFile file, string person) =>
        file.Query(
                $"SELECT row FROM {WorldSchema.Name(Table)} WHERE {WorldSchema.Attribute(new KeyPart("FB_Id", false))} = @0",
                reader => RowJson.Read(reader.GetString(0)).Number("LastUnlockedLevel"),
                person
            )
            .DefaultIfEmpty()
            .Max();
}
