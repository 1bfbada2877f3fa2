namespace Saltwing.Battle;

/// <summary>What the game tells its developers. Each level lets through exactly its own kind. Errors are for players, too: they go to <see
/// cref="Log"/> itself.</summary>
public static class MyDebug
{
    public enum LogLevel { ALL, INFO, WARNING, ERROR, NONE }

    sealed class Switch
    {
        public LogLevel Level;
    }

    public static class Debug
    {
        public static LogLevel logLevel
        {
            get => Session.Exists ? Session.Get<Switch>().Level : LogLevel.ALL;
            set => Session.Get<Switch>().Level = value;
        }

        /// <summary>The context is the thing that the line is about; its name is put in front.</summary>
        public static void Log(object? message, object? context = null)
        {
            if (logLevel is LogLevel.ALL or LogLevel.INFO)
                Engine.Log.Info(Line(message, context));
        }

        public static void LogWarning(object? message, object? context = null)
        {
            if (logLevel is LogLevel.ALL or LogLevel.WARNING)
                Engine.Log.Warning(Line(message, context));
        }

        /// <summary>Nothing in the game calls it.</summary>
        public static void LogError(object? message, object? context = null)
        {
            if (logLevel is LogLevel.ALL or LogLevel.ERROR)
                Engine.Log.Error(Line(message, context));
        }

        static string Line(object? message, object? context) =>
            context is null ? message as string ?? $"{message}" : $"{context}: {message}";
    }
}
