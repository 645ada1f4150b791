using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Opens the windows of the services by themselves, for those who make them.</summary>
public sealed partial class Online
{
    private const double ShownAfter = 2;

    private void ShowWindow()
    {
        var name = switches.Show;
        switches.Show = "";
        switch (name)
        {
            case "clip":
                Ask("show clip", services => services.Ads.Show(AdKind.Rewarded), null, Patience.Player);
                break;
            case "between":
                Ask("show clip", services => services.Ads.Show(AdKind.BetweenLevels), null, Patience.Player);
                break;
        }
    }
}
