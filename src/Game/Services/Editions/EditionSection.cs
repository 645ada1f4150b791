namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel: starts what players of this edition never meet, because only other editions of the
/// game have it.
/// </summary>
public sealed class EditionSection : DeveloperSection
{
    private const int KeyLength = 16;

    private string key = RandomKey.Make(KeyLength);

    public override string Title => "Editions";

    public override int SortOrder => 62;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine($"A random key: {key}", "make another", () => key = RandomKey.Make(KeyLength));
        yield return ToggleLine("A device that is always upright", DeviceScreen.IsAlwaysUpright, ToggleAlwaysUpright);
        yield return new DeveloperLine("In a level, on the map and in the main menu, more stands below this");
        foreach (var line in EditionsInLevel.Lines().Concat(EditionsOnMap.Lines()).Concat(EditionsInMenu.Lines()))
            yield return line;
    }

    private static void ToggleAlwaysUpright()
    {
        DeviceScreen.IsAlwaysUpright = !DeviceScreen.IsAlwaysUpright;
        OrientationDetector.Instance.FollowWindow();
    }
}
