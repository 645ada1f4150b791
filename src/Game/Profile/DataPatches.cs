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
    /// <summary>Settings key: 1 once the watering can has been added to the player's powers.</summary>
    private const string WateringCanFlag = "DataUpdate_CookieCutiePowerPatch";

    /// <summary>
    /// Flags of patches that have run now, with the values that say so. <see cref="Save"/> sets them.
    /// </summary>
    private readonly List<(string Flag, int DoneValue)> finished = [];

    /// <summary>Runs the patches that this device has not had, and saves the files.</summary>
    public void Apply()
    {
        Patch(repeatsAll: false);
        // One save for all: a slow disk would keep a new player waiting otherwise.
        if (finished.Count > 0)
            Save();
    }

    /// <summary>
    /// Runs all patches on the files of a player who returns to this device: its flags say nothing of them. The caller
    /// saves these files together with all others. A save in between could leave one player with another's purchases.
    /// </summary>
    public void ApplyAll() => Patch(repeatsAll: true);

    /// <param name="repeatsAll">Runs also the patches that this device has had.</param>
    private void Patch(bool repeatsAll)
    {
        const int done = 1;

        // This flag stands for two patches: the one here, and the first one of level rows, which sets it.
        if (repeatsAll || IsMissing(LevelRowPatches.FirstVersionFlag, done))
            FirstVersionPatch.Apply(files.User.Root!);

        if (repeatsAll || IsMissing(WateringCanFlag, done))
        {
            PowerElements.Add(files.User.Root!, PowerIds.WateringCan);
            finished.Add((WateringCanFlag, done));
        }

        foreach (var patch in LevelRowPatches.All)
            if (repeatsAll || IsMissing(patch.Flag, patch.DoneValue))
                PatchRows(patch);
    }

    private void PatchRows(LevelRowPatches.RowPatch patch)
    {
        AddToRows(files.RoadLevels, patch.Attributes);
        if (!patch.IsForRoadOnly)
            AddToRows(files.EventLevels, patch.Attributes);
        finished.Add((patch.Flag, patch.DoneValue));
    }

    /// <summary>By its flag, this device has not had a patch. No flag changes before <see cref="Save"/>.</summary>
    private static bool IsMissing(string flag, int doneValue) => Settings.GetInt(flag) < doneValue;

    private static void AddToRows(LevelFile file, LevelRowPatches.RowAttribute[] attributes)
    {
        foreach (var row in file.File.Root!.Elements(LevelRecordFormat.Element))
        {
            foreach (var attribute in attributes.Where(attribute => row.Attribute(attribute.Name) is null))
                row.Add(new XAttribute(attribute.Name, attribute.Value));
        }
    }

    private void Save()
    {
        files.User.Save();
        files.RoadLevels.Save();
        files.EventLevels.Save();
        if (!PlayerFiles.Current.Flush())
            return;
        // Only when the files are on disk: a patch that was lost with them has to run again.
        foreach (var (flag, doneValue) in finished)
            Settings.SetInt(flag, doneValue);
    }
}
