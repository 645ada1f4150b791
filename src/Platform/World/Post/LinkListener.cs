/*
 * Turns a click on a link into a call of a delegate, by way of a small hand-written HTTP answer on
 * the loopback address. The constructor opens the port and starts the accept loop in the
 * background. Each connection gets its own task, which reads one request, checks the token, calls
 * the delegate and writes a page. Disposing ends the loop, but not answers already begun.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Pelloria.Platform;

/// <summary>Hears links of sent letters, on this machine only. It knows nothing but tokens that work once.</summary>
public sealed class LinkListener : IDisposable
{
    private const string Way = "/letter/";
    private const int LongestRequest = 4096;

    private readonly TcpListener listener;
    /// <summary>
    /// Runs on pool threads, and for several connections at once if they overlap, so it must bear
    /// that.
    /// </summary>
    private readonly Func<string, bool> follow;

    /// <param name="port">0 for any free one; so is one that another program has taken.</param>
    /// <param name="follow">Takes a token; says whether it was good.</param>
    public LinkListener(int port, Func<string, bool> follow)
    {
        this.follow = follow;
        try
        {
            listener = Open(port);
        }
        catch (SocketException) when (port != 0)
        {
            // With port 0 the filter lets the exception out, as this would only be the same
            // attempt again.
            listener = Open(0);
        }

        _ = Task.Run(Listen);
    }

    private static TcpListener Open(int port)
    {
        var listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        return listener;
    }

    /// <summary>
    /// Asks the socket for its port, since after 0 or the fallback it differs from the one passed
    /// in.
    /// </summary>
    public string LinkOf(string token) => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}{Way}{token}";

    public void Dispose() => listener.Dispose();

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                // Not awaited, so that a slow client doesn't hold up the next one.
                _ = Task.Run(() => Answer(client));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The game has ended.
        }
    }

    private async Task Answer(TcpClient client)
    {
        using var one = client;
        try
        {
            one.ReceiveTimeout = one.SendTimeout = 5000;
            var stream = one.GetStream();
            var bytes = new byte[LongestRequest];
            // Ends the wait for a client that connects but sends nothing; the cancellation is
            // caught below.
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(5));
            var read = await stream.ReadAsync(bytes, patience.Token).ConfigureAwait(false);
            var words = Encoding.ASCII.GetString(bytes, 0, read).Split(' ', 3);
            // "GET /letter/1f HTTP/1.1" is split at its first two spaces, and "1f" is the token.
            // The call of follow stands last because it may use the token up: a request with
            // another method, path or form must not get that far.
            var isGood = words is ["GET", var path, ..] && path.StartsWith(Way, StringComparison.Ordinal) && path[Way.Length..] is var token
                && token.Length is > 0 and < 100 && token.All(char.IsAsciiHexDigit) && follow(token);
            var text = isGood ? "Thank you! You can go back to the game." : "This link does not work any more.";
            var page = $"<!doctype html><meta charset=utf-8><title>Pelloria</title><body style=\"font:20px sans-serif;margin:3em\">{text}";
            await stream.WriteAsync(Encoding.UTF8.GetBytes(
                $"HTTP/1.1 {(isGood ? "200 OK" : "404 Not Found")}\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: {Encoding.UTF8.GetByteCount(page)}\r\nConnection: close\r\n\r\n{page}")).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or SocketException or OperationCanceledException or NotDoneException)
        {
            // Whoever asked is gone.
        }
    }
}
