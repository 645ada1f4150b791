using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a lost level still asked for, as rows of a window.</summary>
public static class GoalRows
{
    /// <summary>With fewer pieces left the player was close.</summary>
    public const int ManyPieces = 6;

    private const string Tick = "cheak-mark";

    public static bool HasBoss => LevelScreen.Instance is var screen && screen != null && screen.BossCharacter != null && screen.BossCharacter.ActiveSelf;

    /// <summary>As the board shows it: "12 %".</summary>
    public static (string Text, int Left) BossHealth
    {
        get
        {
            var text = Board.Instance == null || !HasBoss ? "" : Board.Instance.Boss.HealthText;
            return (text, text.Length == 0 ? 0 : text.Split(' ')[0].ToIntOrDefault(ManyPieces));
        }
    }

    public static bool WasClose(IReadOnlyCollection<(string Icon, int Left)> goals) => goals.Sum(goal => goal.Left) + BossHealth.Left is > 0 and < ManyPieces;

    /// <summary>As the head of the level's screen shows it: the picture, and how many are left.</summary>
    public static IEnumerable<(string Icon, int Left)> Remaining()
    {
        var (screen, board) = (LevelScreen.Instance, Board.Instance);
        if (screen == null || screen.ObjectiveRoot == null) yield break;
        var hasRows = false;
        foreach (var row in screen.ObjectiveRoot.Children.Where(row => row.ActiveSelf))
        {
            hasRows = true;
            yield return (row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite, row.Require(ObjectiveRow.Count).Require<TextView>().Text.ToIntOrDefault(0));
        }

        // Points have no row there.
        if (!hasRows && board != null && board.Goals.IsOpen(Objective.Score)) yield return ("goal-points", board.Score.Target - board.Score.Points);
    }

    /// <param name="template">A hidden row: picture, count, tick. The copies stand beside it.</param>
    public static List<SceneObject> Fill(SceneObject template, IEnumerable<(string Icon, int Left)> goals)
    {
        List<SceneObject> rows = [];
        foreach (var (icon, left) in goals)
        {
            var row = template.Copy(template.Parent, active: true);
            rows.Add(row);
            row.LocalScale = System.Numerics.Vector3.One;
            row.Children[0].Require<ImageView>().Sprite = icon;
            row.Children[1].Require<TextView>().Text = left < 1 ? "" : left.ToString("##,#", CultureInfo.InvariantCulture);
            row.Children[2].SetActive(left < 1);
            row.Children[2].Require<ImageView>().Sprite = Tick;
        }

        return rows;
    }
}
