using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows beside the pages of a catalogue which of them is open: by a dot for each page, and by arrows that are pale
/// where no page follows.
/// </summary>
/// <param name="pages">An object from the template GamePages. Not every one has arrows.</param>
internal sealed class PageMarks(SceneObject pages, int pageCount)
{
    /// <summary>The dot that is copied for each page.</summary>
    private const string HiddenDot = "Dummy";

    private SceneObject Dots => pages.Require("Pagging");

    private SceneObject? Arrows => pages.Find("Navigation");

    /// <param name="hidesSingleDot">A single page has no dot.</param>
    internal void Make(bool hidesSingleDot)
    {
        var dotCount = pageCount == 1 && hidesSingleDot ? 0 : pageCount;
        for (var i = 0; i < dotCount; i++)
        {
            var dot = Dots.Require(HiddenDot).Copy(Dots);
            dot.Name = DotName(i);
            dot.SetActive(true);
        }

        Arrows.SetShown(pageCount > 1);
    }

    private static string DotName(int page) => $"Page{page}";

    /// <param name="openPage">0 is the first.</param>
    internal void Mark(int openPage)
    {
        for (var i = 0; i < pageCount; i++)
            if (Dots.Find(DotName(i)) is { } dot)
                dot.Require<ImageView>().Sprite = i == openPage ? "page-dot-now" : "page-dot";
        MarkArrow("Previous", leadsToPage: openPage > 0);
        MarkArrow("Next", leadsToPage: openPage + 1 < pageCount);
    }

    private void MarkArrow(string name, bool leadsToPage)
    {
        if (Arrows != null)
            Arrows.Require($"{name}/Image").Require<ImageView>().Sprite = leadsToPage ? "page-arrow" : "page-arrow-off";
    }
}
