using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Pelloria.Platform.Tests;

/// <summary>A server on loopback that answers as a test says: also with half an answer, or none.</summary>
internal sealed class BareServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    internal BareServer()
    {
        listener.Start();
        _ = Task.Run(Listen);
    }

    /// <summary>Stands between the headers of a request or an answer and the content.</summary>
    private const string EndOfHeaders = "\r\n\r\n";

    /// <summary>What to write for a request's headers and content; then the line is cut.</summary>
    internal Func<string, string> Answer { get; set; } = _ => "";

    internal string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";

    internal static string Json(string content, int status = 200) =>
        $"HTTP/1.1 {status} Any\r\nContent-Type: application/x-amz-json-1.0\r\nContent-Length: {Encoding.UTF8.GetByteCount(content)}\r\nConnection: close\r\n\r\n{content}";

    internal static string ContentOf(string request) =>
        request[(request.IndexOf(EndOfHeaders, StringComparison.Ordinal) + EndOfHeaders.Length)..];

    public void Dispose() => listener.Dispose();

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                using var client = await listener.AcceptTcpClientAsync();
                await Serve(client.GetStream());
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    private async Task Serve(NetworkStream stream)
    {
        try
        {
            if (await ReadRequest(stream) is { } request)
                await stream.WriteAsync(Encoding.UTF8.GetBytes(Answer(request)));
        }
        catch (IOException)
        {
            // This client has hung up. The next one is served all the same.
        }
    }

    /// <returns>Headers and content; null if the client has hung up before all of them came.</returns>
    private static async Task<string?> ReadRequest(NetworkStream stream)
    {
        var bytes = new byte[65536];
        var count = 0;
        while (true)
        {
            if (count == bytes.Length)
                Array.Resize(ref bytes, bytes.Length * 2);
            var read = await stream.ReadAsync(bytes.AsMemory(count));
            if (read == 0)
                return null;
            count += read;
            if (IsWhole(bytes.AsSpan(0, count)))
                return Encoding.UTF8.GetString(bytes, 0, count);
        }
    }

    /// <summary>Whether all headers have come, and as many bytes of content as they announce.</summary>
    private static bool IsWhole(ReadOnlySpan<byte> request)
    {
        var end = request.IndexOf(Encoding.UTF8.GetBytes(EndOfHeaders));
        if (end < 0)
            return false;
        var length = Encoding
            .UTF8.GetString(request[..end])
            .Split("\r\n")
            .FirstOrDefault(line => line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase));
        return length is null || request.Length >= end + EndOfHeaders.Length + int.Parse(length.Split(':')[1]);
    }
}
