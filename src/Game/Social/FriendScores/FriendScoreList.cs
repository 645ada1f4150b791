using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The list in <see cref="FacebookPanel"/>: a row for the player, and for each friend whose score is known. While there
/// is none, it has one for each friend who can be invited.
/// </summary>
/// <param name="list">Scrolls the rows.</param>
/// <param name="rows">Holds the rows.</param>
/// <param name="template">Hidden among the rows, and copied for each person.</param>
internal sealed class FriendScoreList(SceneObject list, SceneObject rows, SceneObject template)
{
    /// <summary>Where the middle of the player's own row lies in the list, from 0 (left end) to 1.</summary>
    private float ownRowPosition;

    internal FriendRowButtons Buttons { get; } = new();

    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>Shows the scores that are known.</summary>
    internal void Fill(int level)
    {
        RemoveRows();
        var scores = FriendRanking.ForLevel(level);
        // The player is always among them.
        var hasFriends = scores.Count > 1;
        for (var i = 0; i < scores.Count; i++)
            AddRow(scores[i], place: i + 1, hasCrown: i == 0 && hasFriends);
        if (!hasFriends)
            Social.Friends.Invitable.ForEach(AddInvitation);

        ownRowPosition = hasFriends ? PositionOfOwnRow(scores) : 0;
    }

    /// <summary>The middle of the player's row: 0.5 for the second of three.</summary>
    private static float PositionOfOwnRow(List<RankedScore> scores)
    {
        var ownIndex = scores.FindIndex(one => one.PersonId == Social.MyId);
        return (ownIndex + 0.5f) / scores.Count;
    }

    private void RemoveRows()
    {
        Buttons.Clear();
        foreach (var row in rows.Children.ToArray())
            if (row != template)
                SceneObject.Destroy(row);
    }

    private void AddRow(RankedScore person, int place, bool hasCrown)
    {
        var row = template.Copy(rows);
        FriendScoreRow.Write(row, person, place, hasCrown);
        var isFriend = person.PersonId != Social.MyId;
        if (isFriend && !SentLives.HasGotOneLately(person.PersonId))
            Buttons.Show(row, "btn-life", person.PersonId);
    }

    private void AddInvitation(InvitableFriend friend)
    {
        var row = template.Copy(rows);
        FriendScoreRow.WriteInvitation(row, friend);
        Buttons.Show(row, "Image-Invite", friend.Id);
    }

    /// <summary>
    /// Scrolls so that the player's own row stands in the middle, between those just ahead and those just behind. Works
    /// only once the new rows have found their places.
    /// </summary>
    internal void ScrollToOwnRow()
    {
        if (list.GetAllInChildren<ScrollView>().FirstOrDefault() is not { } view)
            return;
        // It may still be springing back from the end of a longer list.
        view.StopScrolling();
        if (view.Content is not { Rect: { } all, Parent.Rect: { } visible })
            return;
        var hiddenWidth = all.Size.X - visible.Size.X;
        var leftEdge = ownRowPosition * all.Size.X - visible.Size.X / 2;
        view.HorizontalPosition = hiddenWidth > 0 ? Math.Clamp(leftEdge / hiddenWidth, 0, 1) : 0;
    }
}
