using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the player's files from older versions of the game up to date. Each patch runs once on a device, new players'
/// files included, and is marked as done when the files are on disk. It may run again, if the game stops in between or
/// if a player comes back to a shared device: so one that gives something looks first whether the file has it, as
/// <see cref="PowerElements.Add"/> does.
/// </summary>
internal sealed class DataPatches(ProfileFiles files)
{
    /// <summary>Settings keys: 1 once the patch is done.</summary>
    private const string FirstVersionFlag = "DataFilesUpdate",
        ObjectivesFlag = "DataUpdate_RemainingObjective",
        SessionsFlag = "DataUpdate_SessionPatch",
        WateringCanFlag = "DataUpdate_CookieCutiePowerPatch";

    /// <summary>Flags of patches that have run now, with the values that say so.</summary>
    private readonly List<(string Flag, int Done)> finished = [];

    /// <summary>Runs every patch, whatever the flags of this device say.</summary>
    private bool areAllDue;

    /// <summary>Runs the patches that this device has not had, and saves the files.</summary>
    public void Apply()
    {
        Patch();
        // One save for all: a slow disk would keep a new player waiting otherwise.
        if (finished.Count > 0)
            Save();
    }

    /// <summary>
    /// Runs all patches on the files of a player who returns to this device: its flags say nothing of them. The caller
    /// saves these files together with all others. A save in between could leave one player with another's purchases.
    /// </summary>
    public void ApplyAll()
    {
        areAllDue = true;
        Patch();
    }

    private void Patch()
    {
        // Each of these three brings all that the ones after it would.
        if (IsDue(FirstVersionFlag))
        {
            AddToRows(files.RoadLevels, LevelRowPatches.FirstRun);
            FirstVersionPatch.Apply(files.User.Root!);
            finished.AddRange([(FirstVersionFlag, 1), (ObjectivesFlag, 1), (SessionsFlag, 1)]);
        }
        else if (IsDue(ObjectivesFlag))
        {
            AddToRows(files.RoadLevels, LevelRowPatches.Objectives);
            finished.AddRange([(ObjectivesFlag, 1), (SessionsFlag, 1)]);
        }
        else if (IsDue(SessionsFlag))
        {
            AddToRows(files.RoadLevels, LevelRowPatches.Sessions);
            finished.Add((SessionsFlag, 1));
        }

        if (IsDue(WateringCanFlag))
        {
            PowerElements.Add(files.User.Root!, PowerIds.WateringCan);
            finished.Add((WateringCanFlag, 1));
        }

        foreach (var patch in LevelRowPatches.Later)
        {
            if (!IsDue(patch.Flag, patch.Done))
                continue;
            AddToRows(files.RoadLevels, patch.Attributes);
            AddToRows(files.EventLevels, patch.Attributes);
            finished.Add((patch.Flag, patch.Done));
        }
    }

    private bool IsDue(string flag, int done = 1) => areAllDue || Settings.GetInt(flag) < done;

    private void Save()
    {
        files.User.Save();
        files.RoadLevels.Save();
        files.EventLevels.Save();
        if (!PlayerFiles.Current.Flush())
            return;
        foreach (var (flag, done) in finished)
            Settings.SetInt(flag, done);
    }

    private static void AddToRows(LevelFile file, LevelRowPatches.RowAttribute[] attributes)
    {
        foreach (var row in file.File.Root!.Elements(LevelRecordFormat.Element))
            foreach (var attribute in attributes)
                if (row.Attribute(attribute.Name) is null)
                    row.Add(new XAttribute(attribute.Name, attribute.Value));
    }
}
