using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Players by their places: the first three on a podium, if there is one, all others in rows. Rows are made once and filled again each
/// time. A place on the podium has the same parts as a row; what a template leaves out is not shown.
/// </summary>
public sealed class StandingsList : Component
{
    private const int Badges = 3;

    /// <summary>By then the rows have found their places.</summary>
    private const float LayoutTime = 0.05f;

    /// <summary>The player's own row, wherever it comes to stand, and a sleeping one that is copied for everybody else.</summary>
    public SceneObject? PlayerRow, RowTemplate;

    /// <summary>The player's row once more, at the list's lower edge, for as long as their own lies further down.</summary>
    public SceneObject? PinnedRow;

    /// <summary>Off while the rows move: <see cref="PinnedRow"/> stays hidden.</summary>
    public bool PinsOwnRow { get; private set; } = true;

    /// <summary>Has the places "place-1" to "place-3".</summary>
    public SceneObject? Podium;

    /// <summary>Rows of the others, from the top.</summary>
    public List<SceneObject> Rows { get; } = [];

    /// <summary>The gifts of the first places; the last one serves all that follow.</summary>
    [Names(NameOf.Picture)]
    public string[] GiftBoxImages { get; set; } = [];

    /// <param name="players">As they are sorted.</param>
    /// <param name="finish">Adds to a row, given the place, what only some lists have.</param>
    public void Fill(IReadOnlyList<TournamentPlayer> players, Action<SceneObject, int>? finish = null)
    {
        var others = 0;
        var position = 0;
        if (PlayerRow != null) PlayerRow.SetActive(false);
        foreach (var (player, rank) in Standings.Of(players))
        {
            position++;
            var place = PodiumPlace(position);
            var row = place != null ? place : player.IsMe && PlayerRow != null ? PlayerRow : OtherRow(others++);
            if (row.Parent != Podium) row.SetLastSibling();
            Write(row, player, rank);
            finish?.Invoke(row, rank);
            row.SetActive(true);
            if (!player.IsMe || PinnedRow == null) continue;
            Write(PinnedRow, player, rank);
            finish?.Invoke(PinnedRow, rank);
        }

        for (; position < Badges && PodiumPlace(position + 1) is { } empty; position++) empty.SetActive(false);
        for (; others < Rows.Count; others++) Rows[others].SetActive(false);
        CallLater(nameof(PinOwnRow), LayoutTime);
    }

    /// <summary>The list has moved, or has been filled.</summary>
    public void PinOwnRow()
    {
        if (PinnedRow != null) PinnedRow.SetActive(PinsOwnRow && PlayerRow != null && PlayerRow.ActiveSelf && PlayerRow.Position.Y < PinnedRow.Position.Y);
    }

    /// <summary>The rows begin to change places.</summary>
    internal void BeginMoving()
    {
        PinsOwnRow = false;
        PinOwnRow();
    }

    /// <summary>They have come to rest.</summary>
    internal void EndMoving()
    {
        PinsOwnRow = true;
        PinOwnRow();
    }

    private SceneObject? PodiumPlace(int position) =>
        Podium == null || position > Badges ? null : Podium.Find("place-" + position.ToString(CultureInfo.InvariantCulture));

    private SceneObject OtherRow(int index)
    {
        if (index < Rows.Count) return Rows[index];
        var row = RowTemplate!.Copy(RowTemplate.Parent!);
        Rows.Add(row);
        return row;
    }

    private void Write(SceneObject row, TournamentPlayer player, int rank)
    {
        ShowBadge(row, rank);
        if (row.Find("face/img-face") is { } face) face.Require<ImageView>().Sprite = player.IsMe ? Faces.Own : Faces.Of(0, player.PlayerId);
        if (row.Find("Shine") is { } shine) shine.SetActive(player.IsMe);
        if (row.Find("txt-name") is { } name)
            Faces.WriteName(name.Require<TextView>(), player.IsMe ? BlastTournamentController.OwnName : player.Name);
        foreach (var path in (string[])["Status-Content/reward-panel/txt-reward", "reward-panel/txt-reward"])
            if (row.Find(path) is { } score) score.Require<TextView>().Text = player.Score.ToString(CultureInfo.InvariantCulture);
        if (row.Find("Status-Content/currentGift") is not { } gift || GiftBoxImages.Length == 0) return;
        gift.SetActive(rank <= Standings.LastPrize);
        gift.Require("gift").Require<ImageView>().Sprite = GiftBoxImages[Math.Min(rank, GiftBoxImages.Length) - 1];
    }

    /// <summary>The first three places have a disc behind their number. Some rows have a badge for each of them, and one for all others.</summary>
    public static void ShowBadge(SceneObject row, int rank)
    {
        var number = rank.ToString(CultureInfo.InvariantCulture);
        if (row.Find("badge") is { } badge)
        {
            badge.Require("txt-badge").Require<TextView>().Text = number;
            var disc = badge.Require<ImageView>();
            disc.Enabled = rank <= Badges;
            if (disc.Enabled) disc.Sprite = "disc-" + number;
            return;
        }

        for (var one = 1; one <= Badges + 1; one++)
        {
            if (row.Find("badge-" + one.ToString(CultureInfo.InvariantCulture)) is not { } own) continue;
            own.SetActive(one == Math.Min(rank, Badges + 1));
            if (own.ActiveSelf) own.Require("txt-badge").Require<TextView>().Text = number;
        }
    }
}
