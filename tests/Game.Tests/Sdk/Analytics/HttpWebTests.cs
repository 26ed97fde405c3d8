/*
 * Tests the real HttpWeb client: what it puts on the wire, how it reports an answer, and which
 * addresses it refuses. The first test plays the server itself on a loopback port. Send starts the
 * request, lets that server code run on the test's own thread and then steps the host until the
 * task is complete.
 */
using System.Net;
using System.Net.Sockets;
using Nookery.Services;

namespace Nookery.Game.Tests;

public class HttpWebTests
{
    [Theory]
    [InlineData("200 OK", "hi", null)]
    [InlineData("302 Found\r\nLocation: http://127.0.0.1:1/", "", "HTTP 302")]
    public void A_post_carries_its_key_and_follows_no_redirect(string status, string text, string? error)
    {
        using var host = new GameHost();
        // Port 0 lets the system pick a free port, which LocalEndpoint then supplies for the
        // address.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();

        var answer = Send(host, new($"http://{listener.LocalEndpoint}/push", "{}\n", "k3y"), () =>
        {
            using var client = listener.AcceptTcpClient();
            var reader = new StreamReader(client.GetStream());
            HashSet<string> lines = [];
            // Reads the request line and headers up to the body. The body has to end with a line
            // break, or ReadLine would go on waiting for the end of the line.
            while (reader.ReadLine() is { } line and not "{}")
                lines.Add(line);

            client.GetStream().Write(System.Text.Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: 2\r\n\r\nhi"));
            // Superset takes the expected set first, so further headers do no harm.
            Assert.Superset(new HashSet<string> { "POST /push HTTP/1.1", "X-API-KEY: k3y", "Content-Type: application/json" }, lines);
        });

        Assert.Equal((text, error, status[..3]), (answer.Text, answer.Error, $"{answer.Status}"));
        // The body "hi" is sent in both rows. With an error it moves from Text to ErrorBody, and
        // the header is found despite its different case.
        Assert.Equal((error is null ? "" : "hi", "2"), (answer.ErrorBody, answer.Header("content-length")));
    }

    /// <summary>
    /// A plain address elsewhere, a file and a text that is no address get the same refusal, while
    /// the loopback address above is let through without encryption.
    /// </summary>
    [Theory]
    [InlineData("http://events.example/push")]
    [InlineData("file:///etc/hosts")]
    [InlineData("no address")]
    public void Nothing_leaves_the_machine_unencrypted(string address)
    {
        using var host = new GameHost();

        Assert.Equal("Not an https address.", Send(host, new(address)).Error);
    }

    static WebAnswer Send(GameHost host, WebCall call, Action? serve = null)
    {
        var answer = new HttpWeb().Send(call);
        serve?.Invoke();
        host.RunUntil(() => answer.IsCompleted);
        return answer.Result;
    }
}
