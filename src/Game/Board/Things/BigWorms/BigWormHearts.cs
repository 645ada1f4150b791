using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The hearts below a <see cref="BigWorm"/>, in one row or two. Each hit takes one.</summary>
internal sealed class BigWormHearts
{
    /// <param name="LostMark">Shows the heart as lost.</param>
    /// <param name="Flash">Is seen as the heart goes.</param>
    private sealed record Heart(SceneObject Figure, SceneObject LostMark, SceneObject Flash);

    private readonly List<Heart> hearts = [];

    public BigWormHearts(SceneObject worm)
    {
        var rows = worm.Children.Where(child => child.Name.StartsWith("hearts", StringComparison.Ordinal));
        foreach (var heart in rows.SelectMany(row => row.Children))
            if (heart.Find("lost") is { } lostMark && heart.Find("flash") is { } flash)
                hearts.Add(new Heart(heart, lostMark, flash));
    }

    /// <summary>Shows as many hearts as the worm has at first. All others are hidden, not shown as lost.</summary>
    public void ShowFirst(int count)
    {
        for (var i = 0; i < hearts.Count; i++)
            hearts[i].Figure.SetActive(i < count);
    }

    /// <summary>The steps in which hearts go, one routine for each.</summary>
    /// <param name="healthLeft">As many hearts stay.</param>
    /// <param name="fullHealth">As many hearts there were at first.</param>
    public IEnumerable<IEnumerator<Wait>> LoseDownTo(int healthLeft, int fullHealth) =>
        hearts.Take(fullHealth).Skip(healthLeft).Select(Lose);

    private static IEnumerator<Wait> Lose(Heart heart)
    {
        if (heart.LostMark.ActiveSelf)
            yield break;
        heart.Flash.SetActive(true);
        yield return Wait.Seconds(0.5f);
        heart.LostMark.SetActive(true);
    }
}
