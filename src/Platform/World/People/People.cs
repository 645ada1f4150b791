using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>Somebody who has logged in on this machine, and how far their player has come.</summary>
public sealed record KnownPerson(Person Person, int Level);

/// <summary>
/// The social network of the world on this machine. Everybody who logs in here is a friend of all others who have, and
/// has some of the world's neighbours for friends. <see cref="FriendRequests"/> has what they send each other, and
/// <see cref="PeopleLevels"/> how far they have come.
/// </summary>
public sealed class People(World world)
{
    /// <summary>Stands for the id of whoever is not logged in, also in players' rows and files.</summary>
    public const string Nobody = "11111111";

    /// <summary>What is due for this table is done before people are read: some of it is about them.</summary>
    private const string Table = PlayerRows.Table;

    /// <summary>Those who have logged in here, by their names.</summary>
    /// <param name="leftOut">
    /// The id of somebody who is not wanted in the list; <see cref="Nobody"/> for a list of all.
    /// </param>
    public IReadOnlyList<KnownPerson> Known(string leftOut) =>
        world.Read(Table, file =>
            file.Query("SELECT id, name, picture FROM people WHERE id <> @0 ORDER BY name", ReadPerson, leftOut)
                .Select(one => new KnownPerson(one, PeopleLevels.Of(file, one.Id)))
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
}
