namespace Pelloria.Game;

/// <summary>Whether somebody who logs in is the one who plays here already, as they say themselves.</summary>
internal enum LoginClaim
{
    /// <summary>They were not asked, or have not answered.</summary>
    Unknown,
    CurrentPlayer,
    SomebodyElse,
}
