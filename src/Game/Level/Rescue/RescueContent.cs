using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Chooses what the offer to play on says: its title, and one of its three blocks.</summary>
internal static class RescueContent
{
    /// <returns>The block that is shown; null if the window has no blocks.</returns>
    internal static RescueBlock? Fill(RescueScreen window)
    {
        if (window.UsualBlock == null || window.BossBlock == null || window.ManyLeftBlock == null)
            return null;
        var goals = GoalsLeft.Find();
        if (window.TitleBar != null)
            window.TitleBar.Require("Text-title").Require<TextView>().SetTextById(ChooseTitle(goals));

        var kind = RescueBlockKinds.Choose(goals);
        var shown = kind switch
        {
            RescueBlockKind.Boss => window.BossBlock,
            RescueBlockKind.ManyLeft => window.ManyLeftBlock,
            _ => window.UsualBlock,
        };
        foreach (var block in (SceneObject[])[window.UsualBlock, window.BossBlock, window.ManyLeftBlock])
            block.SetActive(block == shown);

        var content = new RescueBlock(kind, shown);
        content.Fill(goals);
        content.Price.Text = $"{RescuePrice.Now}";
        if (LevelScreen.IsTimed)
            content.OfferSeconds();
        else
            content.OfferMoves();
        return content;
    }

    /// <returns>The id of a text.</returns>
    private static string ChooseTitle(List<GoalLeft> goals)
    {
        if (GoalsLeft.WasClose(goals))
            return "txt_soclose";
        return LevelScreen.IsTimed ? "txt_outtime" : "txt_outmoves";
    }
}
