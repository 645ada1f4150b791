using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Finds, for a name that a player has typed, somebody known who has the same one.</summary>
internal static class Namesakes
{
    /// <summary>
    /// Of several with this name, the one who played here last, or else the one who has come furthest.
    /// </summary>
    internal static KnownPerson? Find(IEnumerable<KnownPerson> known, string name)
    {
        // The id stays after a logout.
        var lastId = FacebookManager.Instance.MyId;
        return known
            .Where(one => WithPlainI(one.Person.Name).Equals(WithPlainI(name), StringComparison.OrdinalIgnoreCase))
            .OrderByDescending(one => one.Person.Id == lastId)
            .ThenByDescending(one => one.Level)
            .FirstOrDefault();
    }

    /// <summary>In Turkish "I" is the capital of "ı", and "İ" that of "i": here all four are one letter.</summary>
    private static string WithPlainI(string name) => name.Replace('İ', 'i').Replace('ı', 'i');
}
