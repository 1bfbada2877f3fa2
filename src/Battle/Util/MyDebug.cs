namespace Saltwing.Battle;

/// <summary>Log for developers. Each level lets only its own kind of message through. Errors also matter to players and go directly to
/// <see cref="Log"/>.</summary>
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

        /// <summary>The context is the object that the message is about. Its name is put in front.</summary>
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

        /// <summary>Not used by the game at present.</summary>
        public static void LogError(object? message, object? context = null)
        {
            if (logLevel is LogLevel.ALL or LogLevel.ERROR)
                Engine.Log.Error(Line(message, context));
        }

        static string Line(object? message, object? context) =>
            context is null ? message as string ?? $"{message}" : $"{context}: {message}";
    }
}
