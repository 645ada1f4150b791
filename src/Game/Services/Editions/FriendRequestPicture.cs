using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Lets the makers' server draw a picture of the player and a friend, for editions whose network shows one beside a
/// request.
/// </summary>
public static class FriendRequestPicture
{
    private const string Page = "/serverdata/gelvora/image-post.php";

    /// <param name="kind">What is drawn between the two, in the server's words, such as "send_life".</param>
    public static void Make(string kind, string friendId)
    {
        var query =
            $"type={Uri.EscapeDataString(kind)}"
            + $"&fbid1={Uri.EscapeDataString(FacebookManager.Instance.MyId)}&fbid2={Uri.EscapeDataString(friendId)}";
        Online.Send(
            "let a picture for a request be drawn",
            services => services.Web.Get(WebHost.ImagePost, $"{Page}?{query}"),
            answer: null,
            RequestTimeout.Web
        );
    }
}
