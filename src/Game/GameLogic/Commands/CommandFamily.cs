using System.Collections;

namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>
/// The orders of one kind. All of them go down the same road, which is <see cref="Order"/>; a family says only what each one checks,
/// begins, sends and merges. It lasts as long as the world that is being played.
/// </summary>
internal abstract class CommandFamily : TavroScenelet
{
    /// <summary>In place of a refusal's text, for what the player hasn't ordered.</summary>
    protected const string Silence = "";

    private readonly Dictionary<object, IAsyncWaitHandle> _underWay = [];

    /// <summary>The world that the orders are about.</summary>
    protected GameInfo Model { get; private set; } = null!;
    protected IServerApi Server { get; private set; } = null!;
    protected IGameEvents Events { get; private set; } = null!;

    /// <summary>What the player reads when the servers refuse an order of this kind.</summary>
    protected virtual string RefusalTextId => "errors.order_refused";

    public virtual void Initialize(GameInfo gameInfo)
    {
        Model = gameInfo;
        Server = RequireDependency<IServerApi>();
        Events = RequireDependency<IGameEvents>();
    }

    /// <summary>
    /// Carries out an order whose arguments and rules have been checked: begins it on the model, asks the server, ends it with the outcome
    /// and merges the answer. All up to the request happens within the call, so a second tap meets what the first has begun.
    /// </summary>
    /// <param name="begin">Shows the effect at once and gives what the order is about; none when the model refuses it.</param>
    /// <param name="end">Keeps the effect or takes it back, and tells whether it stays.</param>
    /// <param name="changed">Tells the views; called after each change of the model.</param>
    /// <param name="refused">The step to name in the log when the model refuses, and its object. Without it the log stays silent.</param>
    /// <param name="failed">The same for a refusal of the server.</param>
    /// <param name="once">For orders that lock nothing on the model: while one with the same key is under way, no other one begins.</param>
    /// <param name="refusal">Takes the place of <see cref="RefusalTextId"/>, or <see cref="Silence"/>.</param>
    /// <returns>A handle that completes with the order, whatever became of it.</returns>
    protected IAsyncWaitHandle Order<TBegun, TAnswer>(
        Func<TBegun?> begin,
        Func<TBegun, IServerRequest<TAnswer>> send,
        Func<TBegun, bool, bool> end,
        Action<TBegun, TAnswer, long>? merge = null,
        Action? changed = null,
        (string Step, object? Subject) refused = default,
        (string Step, object? Subject) failed = default,
        object? once = null,
        string? refusal = null)
        where TBegun : class
    {
        if (once != null && _underWay.TryGetValue(once, out var first)) return first;
        var handle = TavroUtility.CreateWaitObject(this, Run());
        if (once != null && !handle.IsCompleted) _underWay.Add(once, handle);
        return handle;

        IEnumerator Run()
        {
            if (begin() is not { } begun)
            {
                Warn(refused);
                yield break;
            }
            changed?.Invoke();

            IServerRequest<TAnswer>? request = null;
            try
            {
                request = send(begun);
            }
            finally
            {
                if (request == null) End(false);
            }
            yield return request;
            if (once != null) _underWay.Remove(once);
            var stays = End(request.IsCompletedSuccessfully);
            var text = refusal ?? RefusalTextId;
            if (request.IsCompletedSuccessfully || stays || text == Silence) yield break;
            // Without an answer nobody knows what was done, and what was paid.
            if (!request.IsRefused && Server.IsConnected) CatchUp();
            Host.GetInParents<GameCommands>()?.TellRefusal(request.IsRefused ? text : "errors.order_unanswered");

            bool End(bool success)
            {
                try
                {
                    success = end(begun, success);
                    if (success) merge?.Invoke(begun, request!.Result, request.Timestamp);
                    else Warn(failed);
                }
                finally
                {
                    // The server agreed, but its answer made no task: then there is none.
                    if (success && begun is Task { Id: RemoteObject.InvalidId } task) task.Dispose();
                    changed?.Invoke();
                }
                return success;
            }
        }
    }

    /// <summary>An order that shows nothing before the server has answered.</summary>
    /// <inheritdoc cref="Order"/>
    protected IAsyncWaitHandle Ask<TAnswer>(
        Func<IServerRequest<TAnswer>> send,
        Action<TAnswer, long>? merge = null,
        (string Step, object? Subject) failed = default,
        object? once = null,
        string? refusal = null) =>
        Order(
            begin: () => this,
            send: _ => send(),
            end: static (_, success) => success,
            merge: (_, answer, timestamp) => merge?.Invoke(answer, timestamp),
            failed: failed,
            once: once,
            refusal: refusal);

    /// <summary>Asks for all that a lost answer may have told.</summary>
    protected virtual void CatchUp() => Host.Get<WorldSession>()?.AskForAllNews();

    /// <summary>Asks soon for news that no answer and no event brings.</summary>
    protected void AskForNewsSoon() => Host.GetInParents<IGameCommands>()?.Sync();

    protected void Warn((string Step, object? Subject) what)
    {
        if (what.Step != null) Console.LogWarning(Host.GetInParents<IGameCommands>() as INamedContext, "{0} failed for {1}", what.Step, what.Subject);
    }
}
