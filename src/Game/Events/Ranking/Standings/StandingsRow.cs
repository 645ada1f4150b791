using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills a row of a <see cref="StandingsList"/>, or a place on its podium, with a player. Parts that the template has
/// left out are not shown.
/// </summary>
internal static class StandingsRow
{
    /// <param name="row">The row or the place on the podium.</param>
    /// <param name="player">Whom it shows.</param>
    /// <param name="rank">The player's place.</param>
    /// <param name="gifts">Pictures for the first places; the last one serves all that follow.</param>
    public static void Fill(SceneObject row, TournamentPlayer player, int rank, string[] gifts)
    {
        RankBadge.Show(row, rank);
        ShowPlayer(row, player);
        ShowScore(row, player.Score);
        if (row.Find("Status-Content/currentGift") is { } gift && gifts.Length > 0)
            ShowGift(gift, rank, gifts);
    }

    private static void ShowPlayer(SceneObject row, TournamentPlayer player)
    {
        // The list does not tell which faces others have chosen: each gets one by their id.
        const int unknownAvatar = 0;
        if (row.Find("face/img-face") is { } face)
            face.Require<ImageView>().Sprite = player.IsMe
                ? Faces.PlayerFace
                : Faces.Of(unknownAvatar, player.PlayerId);
        if (row.Find("Shine") is { } shine)
            shine.SetActive(player.IsMe);
        if (row.Find("txt-name") is { } name)
            NameLabel.WriteName(name.Require<TextView>(), player.IsMe ? PlayerName.ForOthers : player.Name);
    }

    /// <summary>The score lies deeper in the rows of some templates.</summary>
    private static void ShowScore(SceneObject row, int score)
    {
        foreach (var path in (string[])["Status-Content/reward-panel/txt-reward", "reward-panel/txt-reward"])
            if (row.Find(path) is { } text)
                text.Require<TextView>().Text = score.ToString(CultureInfo.InvariantCulture);
    }

    private static void ShowGift(SceneObject gift, int rank, string[] gifts)
    {
        gift.SetActive(rank <= Standings.LastPrizeRank);
        var image = Math.Min(rank, gifts.Length) - 1;
        gift.Require("gift").Require<ImageView>().Sprite = gifts[image];
    }
}
