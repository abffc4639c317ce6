"""What the checks have found."""

found = []


def demand(truth, *what):
    if not truth:
        found.append(" ".join(map(str, what)))
    return truth
