using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Which things a level has, on its cells or because they enter from the top: some settings are saved only with their thing. Each is
/// named by the first id of its form, and an egg by its bug.
/// </summary>
internal sealed class Presence
{
    private readonly HashSet<int> found = [];

    internal bool this[int thing] => found.Contains(thing);

    internal void Add(int thing) => found.Add(thing);

    internal void AddFromCell(string id)
    {
        if (int.TryParse(id, CultureInfo.InvariantCulture, out var number)) Add(Form.Of(number));
    }

    internal void AddFromTop(int id)
    {
        Add(FromTopKind.Of(id)?.Form);
        if (id == FromTopId.Wrappers) found.Add(LevelId.BadBug);
    }

    private void Add(Form? form)
    {
        if (form is not null) found.Add(form.Id switch { LevelId.GoodEgg => LevelId.GoodBug, LevelId.BadEgg => LevelId.BadBug, var id => id });
    }
}
