using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The maker's other games below a won level. Each page has a dot, and <see cref="OtherGamePages"/> turns the pages one
/// by one.
/// </summary>
public sealed class WonLevelGamesScreen : TryOtherGameScreen
{
    /// <summary>The hidden dot that is copied for each game, and the parent of the copies.</summary>
    public SceneObject? DotTemplate,
        DotPanel;

    [Names(NameOf.Picture)]
    public string CurrentDot = "",
        OtherDot = "";

    protected override string ReportedWindow => "spotad_level_close";

    protected override string ReportedTap => "AdClick_Popup";

    protected override SceneObject BannerOf(SceneObject page) => page;

    protected override void RemovePages()
    {
        base.RemovePages();
        RemoveChildren(DotPanel!);
    }

    protected override void AddPage(LocalGameEntry game)
    {
        base.AddPage(game);
        var isFirst = game == LocalGameList.Games[0];
        Copy(DotTemplate!, DotPanel!).Require<ImageView>().Sprite = isFirst ? CurrentDot : OtherDot;
    }
}
