namespace Saltwing.Gallery;

static partial class Evening
{
    static void Chips() { }

    static void Shop() { }

    static void Result() { }

    static void Teams() { }
}
