using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows players by their places: the first three on a podium, if there is one, all others in rows. Rows are made once
/// and filled again each time. A place on the podium has the same parts as a row; parts that a template leaves out are
/// not shown.
/// </summary>
public sealed class StandingsList : Component
{
    /// <summary>The first places have a disc of their own behind their number, and stand on the podium.</summary>
    private const int FirstPlaces = 3;

    /// <summary>Seconds after which the rows have found their places.</summary>
    private const float LayoutTime = 0.05f;

    /// <summary>The player's own row. It stands among the others, at the player's place.</summary>
    public SceneObject? PlayerRow;

    /// <summary>A hidden row that is copied for each of the others.</summary>
    public SceneObject? RowTemplate;

    /// <summary>
    /// The player's row once more, at the list's lower edge, for as long as their own lies further down.
    /// </summary>
    public SceneObject? PinnedRow;

    /// <summary>
    /// False while <see cref="StandingsClimb"/> moves the rows: <see cref="PinnedRow"/> stays hidden then.
    /// </summary>
    public bool PinsOwnRow { get; private set; } = true;

    /// <summary>Has the places "place-1" to "place-3".</summary>
    public SceneObject? Podium;

    /// <summary>Rows of the others, from the top.</summary>
    public List<SceneObject> Rows { get; } = [];

    /// <summary>The gifts of the first places; the last one serves all that follow.</summary>
    [Names(NameOf.Picture)]
    public string[] GiftBoxImages { get; set; } = [];

    /// <param name="players">Sorted, the best first.</param>
    /// <param name="finish">Adds what only some lists have to a row, given its place.</param>
    public void Fill(IReadOnlyList<TournamentPlayer> players, Action<SceneObject, int>? finish = null)
    {
        if (PlayerRow != null)
            PlayerRow.SetActive(false);
        var usedRows = 0;
        var position = 0;
        foreach (var (player, rank) in Standings.WithRanks(players))
        {
            position++;
            var row = PodiumPlace(position);
            if (row == null)
            {
                row = player.IsMe && PlayerRow != null ? PlayerRow : OtherRow(usedRows++);
                row.SetLastSibling();
            }

            FillRow(row, player, rank);
            row.SetActive(true);
            if (player.IsMe && PinnedRow != null)
                FillRow(PinnedRow, player, rank);
        }

        HidePodiumFrom(position + 1);
        foreach (var unused in Rows.Skip(usedRows))
            unused.SetActive(false);
        CallLater(nameof(PinOwnRow), LayoutTime);

        void FillRow(SceneObject row, TournamentPlayer player, int rank)
        {
            Write(row, player, rank);
            finish?.Invoke(row, rank);
        }
    }

    /// <summary>
    /// Shows or hides the row at the lower edge. To be called whenever the rows have moved; the template calls it as
    /// the player scrolls.
    /// </summary>
    public void PinOwnRow()
    {
        if (PinnedRow == null)
            return;
        var isOwnBelow = PlayerRow != null && PlayerRow.ActiveSelf && PlayerRow.Position.Y < PinnedRow.Position.Y;
        PinnedRow.SetActive(PinsOwnRow && isOwnBelow);
    }

    /// <summary>The rows begin to change places.</summary>
    internal void BeginMoving()
    {
        PinsOwnRow = false;
        PinOwnRow();
    }

    /// <summary>The rows have come to rest.</summary>
    internal void EndMoving()
    {
        PinsOwnRow = true;
        PinOwnRow();
    }

    private SceneObject? PodiumPlace(int position) =>
        Podium == null || position > FirstPlaces
            ? null
            : Podium.Find("place-" + position.ToString(CultureInfo.InvariantCulture));

    /// <summary>There may be fewer players than places.</summary>
    private void HidePodiumFrom(int position)
    {
        for (; position <= FirstPlaces; position++)
            if (PodiumPlace(position) is { } empty)
                empty.SetActive(false);
    }

    private SceneObject OtherRow(int index)
    {
        if (index < Rows.Count)
            return Rows[index];
        var row = RowTemplate!.Copy(RowTemplate.Parent!);
        Rows.Add(row);
        return row;
    }

    private void Write(SceneObject row, TournamentPlayer player, int rank)
    {
        ShowBadge(row, rank);
        if (row.Find("face/img-face") is { } face)
            face.Require<ImageView>().Sprite = player.IsMe ? Faces.Own : Faces.Of(0, player.PlayerId);
        if (row.Find("Shine") is { } shine)
            shine.SetActive(player.IsMe);
        if (row.Find("txt-name") is { } name)
            Faces.WriteName(name.Require<TextView>(), player.IsMe ? PlayerName.InTournaments : player.Name);

        // The score lies deeper in the rows of some templates.
        foreach (var path in (string[])["Status-Content/reward-panel/txt-reward", "reward-panel/txt-reward"])
            if (row.Find(path) is { } score)
                score.Require<TextView>().Text = player.Score.ToString(CultureInfo.InvariantCulture);
        if (row.Find("Status-Content/currentGift") is { } gift && GiftBoxImages.Length > 0)
            ShowGift(gift, rank);
    }

    private void ShowGift(SceneObject gift, int rank)
    {
        gift.SetActive(rank <= Standings.LastPrize);
        var image = Math.Min(rank, GiftBoxImages.Length) - 1;
        gift.Require("gift").Require<ImageView>().Sprite = GiftBoxImages[image];
    }

    /// <summary>
    /// Writes the place. Rows have one "badge", whose disc changes, or four: "badge-1" to "badge-3", and "badge-4" for
    /// all other places.
    /// </summary>
    public static void ShowBadge(SceneObject row, int rank)
    {
        if (row.Find("badge") is { } badge)
            ShowDisc(badge, rank);
        else
            ChooseBadge(row, rank);
    }

    private static void ShowDisc(SceneObject badge, int rank)
    {
        WriteRank(badge, rank);
        var disc = badge.Require<ImageView>();
        disc.Enabled = rank <= FirstPlaces;
        if (disc.Enabled)
            disc.Sprite = "disc-" + rank.ToString(CultureInfo.InvariantCulture);
    }

    private static void ChooseBadge(SceneObject row, int rank)
    {
        const int badgeOfAllOthers = FirstPlaces + 1;
        var chosen = Math.Min(rank, badgeOfAllOthers);
        for (var number = 1; number <= badgeOfAllOthers; number++)
        {
            if (row.Find("badge-" + number.ToString(CultureInfo.InvariantCulture)) is not { } badge)
                continue;
            badge.SetActive(number == chosen);
            if (number == chosen)
                WriteRank(badge, rank);
        }
    }

    private static void WriteRank(SceneObject badge, int rank) =>
        badge.Require("txt-badge").Require<TextView>().Text = rank.ToString(CultureInfo.InvariantCulture);
}
