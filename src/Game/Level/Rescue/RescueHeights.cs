namespace Pelloria.Game;

/// <summary>
/// Heights in the offer to play on, from the middle of the screen up to the middle of a part. Each was chosen by eye
/// for its own form of the window.
/// </summary>
/// <param name="Block">The block with text and buttons.</param>
/// <param name="Strip">The strip with the events in which the player would lose something; 0 in forms without
/// it.</param>
/// <param name="HighestTitle">The title hangs on the part below it, but never higher than this.</param>
internal sealed record RescueHeights(float Block, float Strip = 0, float HighestTitle = float.PositiveInfinity)
{
    /// <summary>A form of the window, with the heights for each block that it can show.</summary>
    private sealed record Form(bool OffersClip, bool HasEvents, bool IsWide)
    {
        /// <summary>For the block that all kinds but the next two share.</summary>
        internal required RescueHeights Normal { get; init; }

        /// <summary>For <see cref="RescueBlockKind.Boss"/>.</summary>
        internal required RescueHeights Boss { get; init; }

        /// <summary>For <see cref="RescueBlockKind.ManyLeft"/>.</summary>
        internal required RescueHeights ManyLeft { get; init; }
    }

    private static readonly Form[] Forms =
    [
        new(OffersClip: true, HasEvents: true, IsWide: true)
        {
            Normal = new(Strip: 104, Block: -160),
            Boss = new(Strip: 104, Block: -140),
            ManyLeft = new(Strip: 4, Block: -200),
        },
        new(OffersClip: true, HasEvents: true, IsWide: false)
        {
            Normal = new(Strip: 199, Block: -160),
            Boss = new(Strip: 104, Block: -235),
            ManyLeft = new(Strip: 124, Block: -160),
        },
        new(OffersClip: true, HasEvents: false, IsWide: true)
        {
            Normal = new(Block: -80, HighestTitle: 210),
            Boss = new(Block: -130),
            ManyLeft = new(Block: -80),
        },
        new(OffersClip: true, HasEvents: false, IsWide: false)
        {
            Normal = new(Block: -100),
            Boss = new(Block: -160),
            ManyLeft = new(Block: -100),
        },
        new(OffersClip: false, HasEvents: true, IsWide: true)
        {
            Normal = new(Strip: 89, Block: -160),
            Boss = new(Strip: 34, Block: -195),
            ManyLeft = new(Strip: 34, Block: -160),
        },
        new(OffersClip: false, HasEvents: true, IsWide: false)
        {
            Normal = new(Strip: 154, Block: -160),
            Boss = new(Strip: 34, Block: -255),
            ManyLeft = new(Strip: 34, Block: -160),
        },
        new(OffersClip: false, HasEvents: false, IsWide: true)
        {
            Normal = new(Block: -100),
            Boss = new(Block: -130),
            ManyLeft = new(Block: -100),
        },
        new(OffersClip: false, HasEvents: false, IsWide: false)
        {
            Normal = new(Block: -100),
            Boss = new(Block: -180),
            ManyLeft = new(Block: -100),
        },
    ];

    internal static RescueHeights Find(RescueBlockKind block, bool offersClip, bool hasEvents, bool isWide)
    {
        var form = Forms.Single(one => (one.OffersClip, one.HasEvents, one.IsWide) == (offersClip, hasEvents, isWide));
        return block switch
        {
            RescueBlockKind.Boss => form.Boss,
            RescueBlockKind.ManyLeft => form.ManyLeft,
            _ => form.Normal,
        };
    }
}
