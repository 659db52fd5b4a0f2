using System.Diagnostics;

namespace Vantor.Engine;

/// <summary>The log of the running game. It writes to the terminal, to a file and to its subscribers.</summary>
public static class EngineLog
{
    static readonly object gate = new();
    // An error that repeats in every frame would flood the log.
    const int mostOfOneFault = 20;
    static readonly Dictionary<string, int> faults = [];
    static TextWriter? file;

    /// <summary>Raised for each line that <see cref="MinLevel"/> lets through: text, stack trace, level.</summary>
    public static event Action<string, string, LogLevel>? Written;

    /// <summary>The lowest level that subscribers and the terminal receive. The file receives all levels.</summary>
    public static LogLevel MinLevel { get; set; } = LogLevel.Log;

    /// <summary>Whether lines also go to the terminal.</summary>
    public static bool Echo { get; set; } = true;

    /// <summary>Writes a line; <paramref name="context"/> is the object it is about.</summary>
    public static void Write(LogLevel level, string text, object? context = null)
    {
        // Only errors get a stack trace, because walking the stack is the most expensive part of logging.
        var stack = level is LogLevel.Error or LogLevel.Assert ? new StackTrace(1).ToString() : "";
        Write(level, text, stack, context);
    }

    /// <summary>Writes a plain line.</summary>
    public static void Write(string text) => Write(LogLevel.Log, text);

    /// <summary>Writes a warning.</summary>
    public static void Warning(string text, object? context = null) => Write(LogLevel.Warning, text, context);

    /// <summary>Writes an error.</summary>
    public static void Error(string text, object? context = null) => Write(LogLevel.Error, text, context);

    /// <summary>Writes an exception that was caught so that the rest can go on.</summary>
    public static void Exception(Exception e, object? context = null) =>
        Write(LogLevel.Exception, $"{e.GetType().Name}: {e.Message}", e.ToString(), context);

    /// <summary>Opens the log file and keeps that of the previous run beside it. If the file cannot be written, the game runs without it.</summary>
    public static void OpenFile(string path)
    {
        try
        {
            lock (gate)
            {
                file?.Dispose();
                file = null;
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                if (File.Exists(path))
                    File.Move(path, Path.ChangeExtension(path, ".previous" + Path.GetExtension(path)), overwrite: true);
                file = new StreamWriter(path) { AutoFlush = true };
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Error($"There is no log file, and nothing else may be stored either: {e.Message}");
        }
    }

    static void Write(LogLevel level, string text, string stack, object? context)
    {
        var passes = Gravity(level) <= Gravity(MinLevel);
        lock (gate)
        {
            var times = level == LogLevel.Exception ? faults[stack] = faults.GetValueOrDefault(stack) + 1 : 0;
            if (times <= mostOfOneFault && (file != null || (Echo && passes)))
            {
                var about = context == null ? "" : $" [{context}]";
                var line = $"{DateTime.Now:HH:mm:ss.fff} {level}: {text}{about}{(times == mostOfOneFault ? " (not written any more)" : "")}";
                var traced = stack.Length == 0 ? line : line + Environment.NewLine + stack.TrimEnd();
                TryWrite(file, traced);
                if (Echo && passes)
                    TryWrite(level == LogLevel.Log ? Console.Out : Console.Error, level == LogLevel.Exception ? traced : line);
            }
        }
        // Outside the lock: a listener may log again, or wait for another thread that does.
        if (passes)
            Written?.Invoke(text, stack, level);
    }

    static void TryWrite(TextWriter? target, string text)
    {
        try
        {
            target?.WriteLine(text);
        }
        catch (IOException)
        {
            // The disk is full, or the terminal has been closed. Logging that very error must not throw.
        }
    }

    static int Gravity(LogLevel level) => level == LogLevel.Exception ? -1 : (int)level;
}
