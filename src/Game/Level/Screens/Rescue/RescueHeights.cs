namespace Pelloria.Game;

/// <summary>The heights of the middles of the three parts of the offer to play on.</summary>
/// <param name="Title">At most: the title hangs on the edge of the part below it.</param>
/// <param name="Block">The block with text and buttons.</param>
/// <param name="Strip">The strip with the events in which the player would lose something. Not read without events, for
/// then there is no strip.</param>
internal sealed record RescueHeights(float Title, float Block, float Strip = 0)
{
    /// <summary>The tags of the two templates of this window: with a button for a clip, and without.</summary>
    private const string WithVideo = "Rescue-Video",
        Plain = "Rescue";

    /// <summary>The heights in one template and one shape of the window, for each block that can be shown.</summary>
    private sealed record Layout(string Template, bool HasEvents, bool IsWide)
    {
        internal required RescueHeights Normal { get; init; }

        internal required RescueHeights Boss { get; init; }

        internal required RescueHeights Long { get; init; }

        internal RescueHeights For(BlockKind block) =>
            block switch
            {
                BlockKind.Boss => Boss,
                BlockKind.Long => Long,
                _ => Normal,
            };
    }

    /// <summary>Each height was set for its own layout. No rule connects them.</summary>
    private static readonly Layout[] Layouts =
    [
        new(WithVideo, HasEvents: true, IsWide: true)
        {
            Normal = new(Title: 272, Strip: 104, Block: -160),
            Boss = new(Title: 272, Strip: 104, Block: -140),
            Long = new(Title: 175, Strip: 4, Block: -200),
        },
        new(WithVideo, HasEvents: true, IsWide: false)
        {
            Normal = new(Title: 370, Strip: 199, Block: -160),
            Boss = new(Title: 270, Strip: 104, Block: -235),
            Long = new(Title: 290, Strip: 124, Block: -160),
        },
        new(WithVideo, HasEvents: false, IsWide: true)
        {
            Normal = new(Title: 210, Block: -80),
            Boss = new(Title: 150, Block: -130),
            Long = new(Title: 120, Block: -80),
        },
        new(WithVideo, HasEvents: false, IsWide: false)
        {
            Normal = new(Title: 300, Block: -100),
            Boss = new(Title: 230, Block: -160),
            Long = new(Title: 300, Block: -100),
        },
        new(Plain, HasEvents: true, IsWide: true)
        {
            Normal = new(Title: 257, Strip: 89, Block: -160),
            Boss = new(Title: 205, Strip: 34, Block: -195),
            Long = new(Title: 205, Strip: 34, Block: -160),
        },
        new(Plain, HasEvents: true, IsWide: false)
        {
            Normal = new(Title: 325, Strip: 154, Block: -160),
            Boss = new(Title: 205, Strip: 34, Block: -255),
            Long = new(Title: 205, Strip: 34, Block: -160),
        },
        new(Plain, HasEvents: false, IsWide: true)
        {
            Normal = new(Title: 175, Block: -100),
            Boss = new(Title: 150, Block: -130),
            Long = new(Title: 150, Block: -100),
        },
        new(Plain, HasEvents: false, IsWide: false)
        {
            Normal = new(Title: 240, Block: -100),
            Boss = new(Title: 150, Block: -180),
            Long = new(Title: 150, Block: -100),
        },
    ];

    /// <param name="template">The tag of the window's template.</param>
    /// <returns>Null while the device is held in a way for which there is no layout.</returns>
    internal static RescueHeights? Find(string template, bool hasEvents, int orientation, BlockKind block)
    {
        if (orientation is not (OrientationDetector.Portrait or OrientationDetector.LandscapeLeft))
            return null;
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        var layout = Array.Find(Layouts, one =>
            one.Template == template && one.HasEvents == hasEvents && one.IsWide == isWide
        );
        return layout?.For(block);
    }
}
