using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws where the next rockets strike. Each kind of target has its chance. Levels can also let some rockets strike
/// nothing.
/// </summary>
internal sealed class RocketTargetPicker(List<RocketTargetPicker.Group> groups)
{
    /// <param name="Chance">How likely this group is, compared with the others.</param>
    /// <param name="Cells">Those that no rocket has been sent to yet; null for rockets that strike nothing.</param>
    internal sealed record Group(float Chance, List<Cell>? Cells)
    {
        /// <summary>
        /// These cells are good for rockets that find nothing else, even if the level gives them no chance. So it is
        /// with plain sweets.
        /// </summary>
        internal bool IsLastResort { get; init; }

        internal bool HasTargets => Cells is { Count: > 0 };

        internal bool IsOpen => Chance > 0 && (Cells is null || HasTargets);
    }

    internal bool HasTargetsLeft => groups.Exists(group => group.HasTargets && MayGetRocket(group));

    private bool HasLikelyTargets => groups.Exists(group => group.IsOpen && group.HasTargets);

    private bool MayGetRocket(Group group) => group.IsOpen || (group.IsLastResort && !HasLikelyTargets);

    /// <summary>Only to be asked as long as anything is left.</summary>
    /// <returns>Null if the next rocket strikes nothing.</returns>
    internal Cell? Next()
    {
        if (PickGroup().Cells is not { } cells)
            return null;
        var target = cells[0];
        cells.RemoveAt(0);
        return target;
    }

    private Group PickGroup()
    {
        var open = groups.FindAll(MayGetRocket);

        // The chances of all groups lie one after the other on a line. A point is drawn, but only as far from its
        // beginning as the open groups are long together. Where it hits a group without targets, the next open group
        // gets the rocket. So groups at the end get less than their share, or nothing. Levels are balanced for that.
        var drawn = Chance.Range(0f, open.Sum(group => group.Chance));
        var end = 0f;
        foreach (var group in groups)
        {
            end += group.Chance;
            var isAtPointOrBehind = drawn < end;
            if (isAtPointOrBehind && open.Contains(group))
                return group;
        }

        // No group has any chance, but there are still sweets.
        return Chance.Pick(open.FindAll(group => group.HasTargets));
    }
}
