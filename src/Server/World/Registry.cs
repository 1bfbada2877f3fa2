using System.Diagnostics;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// Finds the handler for each request. Modules register their handlers by message class. All changes of one request are kept or undone together, and the player
/// gets the messages about them when they are on the disk.
/// </summary>
public sealed class Registry(World world)
{
    delegate void Handler(Player player, BasicMsgStruct request);

    readonly Dictionary<int, (Handler Handle, bool BeforeRole, bool EndsWithLink)> handlers = [];

    /// <summary>
    /// Registers a handler for a request with an answer. The answer is sent last, because screens redraw when they get it. A refusal undoes every change.
    /// </summary>
    /// <param name="endsWithLink">true when the request's effect ends if the player disconnects, so that a repeated request must be handled again</param>
    public void Answer<TRequest, TAnswer>(Action<Player, TRequest, TAnswer> handle, bool beforeRole = false, bool endsWithLink = false)
        where TRequest : BasicMsgStruct, new()
        where TAnswer : BasicMsgStruct, new() =>
        handlers.Add(new TRequest().MsgId, ((player, request) =>
        {
            var answer = new TAnswer();
            handle(player, (TRequest)request, answer);
            if (answer is IResult { Result: not 0 })
            {
                world.Undo();
                // perhaps only because a full disk has lost an earlier request: the game repeats both
                if (player.Link!.Lost != 0 && world.Outbox.LeaveOpen())
                    return;
            }
            player.Send(answer);
        }, beforeRole, endsWithLink));

    /// <summary>Registers a handler for a message without an answer, or for one whose handler sends the answer itself.</summary>
    public void Hear<TRequest>(Action<Player, TRequest> handle, bool beforeRole = false) where TRequest : BasicMsgStruct, new() =>
        handlers.Add(new TRequest().MsgId, ((player, request) => handle(player, (TRequest)request), beforeRole, false));

    public void Handle(Player player, ReadOnlySpan<byte> frame)
    {
        if (MessageCatalog.Create(FrameReader.IdOf(frame)) is not { } request)
            return;
        if (!request.Unpack(frame))
        {
            // No unchanged game sends this, and the next frames would be no better.
            Log.Line($"player {player.Id} sent a {request.GetType().Name} that cannot be read");
            player.Link?.Close();
            return;
        }
        long number = RequestNumber.Read(request, frame);
        world.Outbox.Begin(number, request.MsgId + 1);
        world.Asked = request.MsgId;
        if (number != 0 && player.Answered.Of(number) is { } answer)
        {
            world.Outbox.Post(player.Link!, answer);
            return;
        }
        Link link = player.Link!;
        if (link.Lost == number)
            link.Lost = 0;
        try
        {
            if (handlers.TryGetValue(request.MsgId, out var found) && (found.BeforeRole || player.HasRole))
                found.Handle(player, request);
            else
                Refusals.Refuse(player, request);
            if (number == 0)
                return;
            // changes are made in the order of the requests: a mission whose victory the disk has lost must not count as left
            if (link.Lost != 0 && world.Data.HasChanged)
            {
                world.Undo();
                return;
            }
            world.Outbox.Acknowledge(link);
            if (world.Data.HasChanged || (!found.EndsWithLink && world.Outbox.ReachesOthers(link)))
            {
                player.Answered.Keep(number, world.Outbox.Answers(link));
                // a chat message may come after a lost request, which stays the first that the game has to repeat
                if (link.Lost == 0)
                    world.Unsaved.Add((link, number));
            }
        }
        catch (Exception error)
        {
            Log.Line($"{request.GetType().Name} of player {player.Id} failed and changed nothing: {error}");
            world.Undo();
            // after a disk error no answer is sent, so that the game repeats the request until there is space
            if (number != 0 && Database.IsFull(error))
            {
                world.DiskFailed = Stopwatch.StartNew();
                if (link.Lost == 0)
                    link.Lost = number;
                return;
            }
            Refusals.Refuse(player, request);
            world.Outbox.Acknowledge(link);
        }
    }
}
