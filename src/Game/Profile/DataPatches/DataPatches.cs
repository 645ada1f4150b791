using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the player's files from older versions of the game up to date. Each patch runs once on a device, and a flag
/// in the settings says that it is done. It may run again, if the game stops in between or if a player comes back to a
/// shared device. So a patch that gives something looks first whether the file has it, as
/// <see cref="PowerElements.Add"/> does.
/// </summary>
internal sealed class DataPatches(ProfileFiles files)
{
    /// <param name="Flag">Settings key: set once the patch has run.</param>
    /// <param name="DoneValue">The value of the flag that says so.</param>
    private sealed record Patch(string Flag, int DoneValue, Action Run)
    {
        internal bool IsDone => Settings.GetInt(Flag) >= DoneValue;
    }

    /// <summary>In the order in which they run.</summary>
    private Patch[] All =>
    [
        // Runs together with the first of the LevelRowPatches, which has the same flag.
        new(LevelRowPatches.FirstVersionFlag, DoneValue: 1, () => FirstVersionPatch.Apply(files.User.Root!)),
        new("DataUpdate_CookieCutiePowerPatch", DoneValue: 1, AddWateringCan),
        .. LevelRowPatches.All.Select(rows => new Patch(rows.Flag, rows.DoneValue, () => AddAttributes(rows))),
    ];

    /// <summary>Runs the patches that this device has not had, and saves the files.</summary>
    public void Apply()
    {
        var due = Array.FindAll(All, patch => !patch.IsDone);
        foreach (var patch in due)
            patch.Run();
        // One save for all: a slow disk would keep a new player waiting otherwise.
        if (due.Length > 0)
            Save(due);
    }

    /// <summary>
    /// Runs all patches on the files of a player who returns to this device: its flags say nothing of them. The caller
    /// saves these files together with all others. A save in between could leave one player with another's purchases.
    /// </summary>
    public void ApplyAll()
    {
        foreach (var patch in All)
            patch.Run();
    }

    private void Save(Patch[] finished)
    {
        files.User.Save();
        files.RoadLevels.Save();
        files.EventLevels.Save();
        if (!PlayerFiles.Current.Flush())
            return;
        // Only when the files are on disk: a patch that was lost with them has to run again.
        foreach (var patch in finished)
            Settings.SetInt(patch.Flag, patch.DoneValue);
    }

    // ---- What the patches do ----

    private void AddWateringCan() => PowerElements.Add(files.User.Root!, PowerIds.WateringCan);

    private void AddAttributes(LevelRowPatches.RowPatch patch)
    {
        AddToRows(files.RoadLevels, patch.Attributes);
        if (!patch.IsForRoadOnly)
            AddToRows(files.EventLevels, patch.Attributes);
    }

    private static void AddToRows(LevelFile file, LevelRowPatches.RowAttribute[] attributes)
    {
        foreach (var row in file.File.Root!.Elements(LevelRecordFormat.Element))
        {
            foreach (var attribute in attributes.Where(attribute => row.Attribute(attribute.Name) is null))
                row.Add(new XAttribute(attribute.Name, attribute.Value));
        }
    }
}
