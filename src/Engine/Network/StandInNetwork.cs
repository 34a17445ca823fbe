namespace Corvella.Engine;

/// <summary>The network of a headless game: a function plays the servers, and time is the game's own.</summary>
public sealed class StandInNetwork : Network
{
    private readonly List<(HttpJob Job, HttpReply? Reply, float Delay)> answers = [];

    /// <summary>Asked as a call is sent. Null is a broken connection.</summary>
    public Func<HttpCall, HttpReply?> Answer { get; set; } = static _ => null;

    /// <summary>Seconds until the answer arrives; never sooner than in the next step.</summary>
    public Func<HttpCall, float> Delay { get; set; } = static _ => 0;

    /// <summary>Every call so far.</summary>
    public List<HttpCall> Sent { get; } = [];

    internal override void Step()
    {
        foreach ((HttpJob job, HttpReply? reply, float delay) in answers)
        {
            if (job.Age < delay)
            {
                continue;
            }

            if (reply is null)
            {
                job.End(HttpJobState.Error, new IOException("The connection broke."));
            }
            else
            {
                job.Finish(reply);
            }
        }

        base.Step();
        answers.RemoveAll(static answer => answer.Job.IsDone);
    }

    protected override void Start(HttpJob job)
    {
        Sent.Add(job.Call);
        answers.Add((job, Answer(job.Call), Delay(job.Call)));
    }
}
