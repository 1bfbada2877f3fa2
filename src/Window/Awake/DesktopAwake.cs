/*
 * Asks the screen saver service on the D-Bus session bus to stay off, and withdraws that request
 * later. Find opens a private connection and returns an instance only when the service has an
 * owner. The base class then calls Ask when the wish changes: Inhibit returns a cookie, which is
 * kept and sent back with UnInhibit.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Keeps the screen on by a request to the Linux desktop, which ends with the game.</summary>
sealed unsafe partial class DesktopAwake : StayAwake
{
    const string Bus = "libdbus-1.so.3", Name = "org.freedesktop.ScreenSaver", Place = "/org/freedesktop/ScreenSaver";
    const int SessionBus = 0, Text = 's', Number = 'u', Milliseconds = 500;

    /// <summary>Size in bytes reserved for the message iterator of the D-Bus library.</summary>
    const int IteratorSize = 256;

    readonly nint bus;
    /// <summary>
    /// Number that the service returned for the last Inhibit; UnInhibit must name it to end that
    /// request.
    /// </summary>
    uint cookie;

    DesktopAwake(nint bus) => this.bus = bus;

    /// <summary>Connects to the desktop. Null when there is none or it does not support the request.</summary>
    public static DesktopAwake? Find()
    {
        // without an address, the library would start a session bus of its own
        if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is not { Length: > 0 }
            || dbus_bus_get_private(SessionBus, 0) is not (not 0 and var bus))
            return null;
        // By default the library ends the whole process when a connection from
        // dbus_bus_get_private is lost.
        dbus_connection_set_exit_on_disconnect(bus, 0);
        return dbus_bus_name_has_owner(bus, Name, 0) != 0 ? new DesktopAwake(bus) : null;
    }

    protected override void Ask(bool awake)
    {
        // The service uses the same name for its bus address and its interface, so Name is passed
        // twice.
        nint message = dbus_message_new_method_call(Name, Place, Name, awake ? "Inhibit" : "UnInhibit");
        byte* iterator = stackalloc byte[IteratorSize];
        dbus_message_iter_init_append(message, iterator);
        if (awake)
        {
            fixed (byte* game = "Saltwing\0"u8, reason = "flying\0"u8)
            {
                // For text the library expects the address of a pointer to the characters, hence
                // &game and not game.
                dbus_message_iter_append_basic(iterator, Text, &game);
                dbus_message_iter_append_basic(iterator, Text, &reason);
            }
        }
        else
        {
            fixed (uint* number = &cookie)
                dbus_message_iter_append_basic(iterator, Number, number);
        }
        // Blocks the calling thread until the answer arrives, for at most 500 ms; an error or
        // timeout gives 0.
        nint answer = dbus_connection_send_with_reply_and_block(bus, message, Milliseconds, 0);
        dbus_message_unref(message);
        if (answer == 0)
            return;
        // The iterator is reused to read the answer. The type is checked because
        // dbus_message_iter_get_basic writes as many bytes as the type needs, and cookie has room
        // for four.
        if (awake && dbus_message_iter_init(answer, iterator) != 0 && dbus_message_iter_get_arg_type(iterator) == Number)
        {
            fixed (uint* number = &cookie)
                dbus_message_iter_get_basic(iterator, number);
        }
        dbus_message_unref(answer);
    }

    [LibraryImport(Bus)]
    private static partial nint dbus_bus_get_private(int kind, nint error);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_set_exit_on_disconnect(nint bus, int on);

    [LibraryImport(Bus, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int dbus_bus_name_has_owner(nint bus, string name, nint error);

    [LibraryImport(Bus, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint dbus_message_new_method_call(string to, string path, string group, string method);

    [LibraryImport(Bus)]
    private static partial void dbus_message_iter_init_append(nint message, byte* iterator);

    [LibraryImport(Bus)]
    private static partial int dbus_message_iter_append_basic(byte* iterator, int kind, void* value);

    [LibraryImport(Bus)]
    private static partial nint dbus_connection_send_with_reply_and_block(nint bus, nint message, int milliseconds, nint error);

    [LibraryImport(Bus)]
    private static partial int dbus_message_iter_init(nint message, byte* iterator);

    [LibraryImport(Bus)]
    private static partial int dbus_message_iter_get_arg_type(byte* iterator);

    [LibraryImport(Bus)]
    private static partial void dbus_message_iter_get_basic(byte* iterator, void* value);

    [LibraryImport(Bus)]
    private static partial void dbus_message_unref(nint message);
}
