# Shared by commands at the root: the remarks at their top say what to type. --help prints them, and so does a slip.
usage() { sed -n -e 1d -e '/^#/!q' -e 's/^# //p' "$0"; }
slip() { usage >&2; exit 2; }
case " $* " in *" --help "*) usage; exit ;; esac
