using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>Somebody who has logged in on this machine, and how far their player has come.</summary>
public sealed record KnownPerson(Person Person, int Level);

/// <summary>
/// The social network of the world on this machine. Everybody who logs in here is a friend of all others who have, and
/// has some of the world's neighbours for friends. <see cref="FriendRequests"/> has what they send each other.
/// </summary>
public sealed class People(World world)
{
    /// <summary>Stands for the id of whoever is not logged in.</summary>
    public const string Nobody = "11111111";

    private const string Table = "PL_UserProfile";

    /// <summary>In SQL: the number of the person who has logged in, in a player's row.</summary>
    private static readonly string PersonInRow = WorldSchema.Attribute(new KeyPart("FB_Id", IsNumber: false));

    /// <summary>Those who have logged in here, by their names.</summary>
    /// <param name="leftOut">The id of somebody who is not wanted in the list; "" for nobody.</param>
    public IReadOnlyList<KnownPerson> Known(string leftOut) =>
        world.Read(Table, file =>
            file.Query("SELECT id, name, picture FROM people WHERE id <> @0 ORDER BY name", ReadPerson, leftOut)
                .Select(one => new KnownPerson(one, LevelOf(file, one.Id)))
                .ToList()
        );

    public Person Add(string name, string picture, string player)
    {
        var person = Insert(name, picture, player);
        // So that their invented friends come near at once, and not in an hour.
        world.MakeAllChoresDue();
        return person;
    }

    private Person Insert(string name, string picture, string player)
    {
        // Each machine draws its own, and the cloud finds accounts by it: no two may ever be alike.
        var id = "2" + RandomNumberGenerator.GetString("0123456789", 20);
        var person = new Person(id, PersonName.Clean(name) ?? "Guest", picture);
        world.Write(Table, file =>
            file.Execute(
                "INSERT INTO people (id, name, picture, player) VALUES (@0, @1, @2, @3)",
                person.Id,
                person.Name,
                person.Picture,
                player
            )
        );
        return person;
    }

    public IReadOnlyList<Person> FriendsOf(string me) =>
        [
            .. world.Read(Table, file => world.Neighbours.FriendsOf(file, me)).Select(PersonOf),
            .. Known(leftOut: me).Select(one => one.Person),
        ];

    /// <summary>All neighbours, and all who have logged in here.</summary>
    internal IEnumerable<Person> All(WorldFile file)
    {
        var loggedIn = file.Query("SELECT id, name, picture FROM people", ReadPerson);
        return world.Neighbours.All.Select(PersonOf).Concat(loggedIn);
    }

    private static Person ReadPerson(SqliteDataReader reader) =>
        new(reader.GetString(0), reader.GetString(1), reader.GetString(2));

    /// <summary>The name of somebody's picture; null for a stranger.</summary>
    public string? PictureOf(string person) =>
        world.Neighbours.Find(person)?.Picture
        ?? world.Read(Table, file => file.ExecuteScalar("SELECT picture FROM people WHERE id = @0", person) as string);

    private static Person PersonOf(Neighbour one) => new(one.SocialId, one.Name, one.Picture);

    /// <summary>The ids of those who have logged in here, and how far they have come: level 1 at least.</summary>
    internal static List<(string Id, int Level)> Players(WorldFile file) =>
        file.Query("SELECT id, player FROM people", reader => (Id: reader.GetString(0), Player: reader.GetString(1)))
            .ConvertAll(one =>
            {
                var level = LevelOf(file, one.Id);
                // Right after the first login no row names the person yet, and that of this device counts. Later it
                // must not: it may be the row of whoever had the device before.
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

    /// <summary>The level in the player's row that names the person; 0 if there is none.</summary>
    private static int LevelOf(WorldFile file, string person) =>
        file.Query(
                $"SELECT row FROM {WorldSchema.Name(Table)} WHERE {PersonInRow} = @0",
                reader => RowJson.Read(reader.GetString(0)).Number("LastUnlockedLevel"),
                person
            )
            .DefaultIfEmpty()
            .Max();
}
