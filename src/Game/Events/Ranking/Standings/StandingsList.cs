using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows players by their places: the first three on a podium, if there is one, all others in rows. Rows are made once
/// and filled again each time.
/// </summary>
public sealed class StandingsList : Component
{
    private const int PlacesOnPodium = 3;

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

    /// <summary>Has the places "place-1" to "place-3".</summary>
    public SceneObject? Podium;

    /// <summary>Rows of the others, from the top. Those that the last list did not need are hidden.</summary>
    public List<SceneObject> Rows { get; } = [];

    /// <summary>How many of <see cref="Rows"/> show a player.</summary>
    private int usedRows;

    /// <summary>The gifts of the first places; the last one serves all that follow.</summary>
    [Names(NameOf.Picture)]
    public string[] GiftBoxImages { get; set; } = [];

    // ---- Filling it ----

    /// <summary>
    /// Each player gets the next position in the list. Their rank may be another: players with the same points share
    /// one.
    /// </summary>
    /// <param name="players">Sorted, the best first.</param>
    /// <param name="finish">Adds what only some lists have to a row, given the player's rank.</param>
    public void Fill(IReadOnlyList<TournamentPlayer> players, Action<SceneObject, int>? finish = null)
    {
        PlayerRow.SetShown(false);

        usedRows = 0;
        var position = 0;
        foreach (var (player, rank) in Standings.WithRanks(players))
        {
            position++;
            var row = TakePlace(position, player);
            Write(row, player, rank);
            row.SetActive(true);
            if (player.IsMe && PinnedRow != null)
                Write(PinnedRow, player, rank);
        }

        HideUnused(lastPosition: position);
        CallLater(nameof(PinPlayerRow), LayoutTime);

        void Write(SceneObject row, TournamentPlayer player, int rank)
        {
            StandingsRow.Fill(row, player, rank, GiftBoxImages);
            finish?.Invoke(row, rank);
        }
    }

    /// <summary>The player's place on the podium, or the next row below those that are filled already.</summary>
    private SceneObject TakePlace(int position, TournamentPlayer player)
    {
        var onPodium = PodiumPlace(position);
        return onPodium != null ? onPodium : TakeRow(player);
    }

    /// <returns>Null for players who have a row instead.</returns>
    private SceneObject? PodiumPlace(int position) =>
        Podium == null || position > PlacesOnPodium
            ? null
            : Podium.Find("place-" + position.ToString(CultureInfo.InvariantCulture));

    /// <summary>There may be fewer players than places on the podium, and fewer than in the last list.</summary>
    private void HideUnused(int lastPosition)
    {
        for (var position = lastPosition + 1; position <= PlacesOnPodium; position++)
            if (PodiumPlace(position) is { } empty)
                empty.SetActive(false);
        foreach (var unused in Rows.Skip(usedRows))
            unused.SetActive(false);
    }

    private SceneObject TakeRow(TournamentPlayer player)
    {
        var row = player.IsMe && PlayerRow != null ? PlayerRow : TakeUnusedRow();
        row.SetLastSibling();
        return row;
    }

    private SceneObject TakeUnusedRow()
    {
        if (usedRows == Rows.Count)
            Rows.Add(RowTemplate!.Copy(RowTemplate.Parent!));
        return Rows[usedRows++];
    }

    // ---- The player's row at the lower edge ----

    /// <summary>
    /// False while <see cref="StandingsClimb"/> moves the rows: <see cref="PinnedRow"/> stays hidden then.
    /// </summary>
    public bool AreRowsAtRest { get; private set; } = true;

    /// <summary>
    /// Shows or hides the row at the lower edge. To be called whenever the rows have moved; the template calls it as
    /// the player scrolls.
    /// </summary>
    public void PinPlayerRow()
    {
        if (PinnedRow == null)
            return;
        var isOwnBelow = PlayerRow != null && PlayerRow.ActiveSelf && PlayerRow.Position.Y < PinnedRow.Position.Y;
        PinnedRow.SetActive(AreRowsAtRest && isOwnBelow);
    }

    /// <summary>The rows begin to change places.</summary>
    internal void StartMoving()
    {
        AreRowsAtRest = false;
        PinPlayerRow();
    }

    /// <summary>The rows have come to rest.</summary>
    internal void EndMoving()
    {
        AreRowsAtRest = true;
        PinPlayerRow();
    }
}
