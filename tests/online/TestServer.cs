using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading;
using Cloverfold.Server;
using Microsoft.AspNetCore.Http;

namespace Cloverfold.Tests;

/// <summary>Starts a stand-in server on a free port, points the game at it, and records what arrives.</summary>
sealed class TestServer : IDisposable
{
    readonly ConcurrentDictionary<string, Func<HttpContext, Task>> overrides = [];
    readonly ConcurrentQueue<(string Path, string Body)> requests = [];
    readonly ConcurrentQueue<(string Kind, string Text)> received = [];

    public TestServer(int port = 0, string dataFolder = null)
    {
        Real = new StandInServer(port, dataFolder);
        Real.Received += (kind, text) => received.Enqueue((kind, text));
        Real.Intercept = Intercept;
        Real.Today = static () => DateOnly.FromDateTime(Robot.FirstMorning);
        NetworkConfig.StandInServer = Real.Address;
    }

    public StandInServer Real { get; }
    public string Address => Real.Address;

    /// <summary>Runs frames, and gives other threads real time, until the condition holds.</summary>
    public static void WaitUntil(Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        for (; !condition(); Thread.Sleep(1))
        {
            Assert.True(watch.Elapsed.TotalSeconds < 40, "The condition never came true.");
            Play.Frames(1);
        }
    }

    /// <summary>The bodies of the requests whose path ends so.</summary>
    public List<string> Requests(string pathEnd) =>
        new List<(string Path, string Body)>(requests).FindAll(request => request.Path.EndsWith(pathEnd)).ConvertAll(request => request.Body);

    /// <summary>What the server has understood of one kind, such as "event" or "log".</summary>
    public List<string> Received(string kind) =>
        new List<(string Kind, string Text)>(received).FindAll(entry => entry.Kind == kind).ConvertAll(entry => entry.Text);

    public void Answer(string pathEnd, Func<HttpContext, Task> answer) => overrides[pathEnd] = answer;

    public void Answer(string pathEnd, int status, string text = "") => Answer(pathEnd, context =>
    {
        context.Response.StatusCode = status;
        return context.Response.WriteAsync(text);
    });

    /// <summary>Makes a path misbehave: "cut off", "huge", "nonsense", "empty", or a status code.</summary>
    public void Break(string pathEnd, string fault) => Answer(pathEnd, async context =>
    {
        switch (fault)
        {
            case "cut off":
                context.Response.ContentLength = 1000;
                await context.Response.WriteAsync("{\"status\":");
                break;
            case "huge":
                var megabyte = new byte[1 << 20];
                for (var i = 0; i < 100 && !context.RequestAborted.IsCancellationRequested; i++)
                    await context.Response.Body.WriteAsync(megabyte);
                break;
            case "nonsense":
                await context.Response.WriteAsync("{\"a\":1e+-<html>\n" + new string('x', 1000));
                break;
            case not "empty":
                context.Response.StatusCode = int.Parse(fault);
                break;
        }
    });

    public void Mend() => overrides.Clear();

    public void Dispose() => Real.Dispose();

    async Task<bool> Intercept(HttpContext context)
    {
        context.Request.EnableBuffering();
        var path = context.Request.Path.Value;
        var body = await new StreamReader(context.Request.Body).ReadToEndAsync();
        context.Request.Body.Position = 0;
        // Chosen before the request is recorded, so that a test that has seen it can mend the server without a race.
        var chosen = new List<KeyValuePair<string, Func<HttpContext, Task>>>(overrides.ToArray()).Find(entry => path.EndsWith(entry.Key)).Value;
        requests.Enqueue((path, body));
        if (chosen != null)
            await chosen(context);
        return chosen != null;
    }
}
